/*
 * Paints two pictures side by side in one window and reports which of them was clicked. Mouse
 * moves record the half under the mouse in isOverRight_, and both the drawing and the click
 * message rely on it. The left picture belongs to CImageButton, and its width is the border
 * between the halves.
 */
#include "controls/widgets/double_button.h"

#include <algorithm>
#include <utility>

#include "controls/base/caption.h"
#include "controls/base/messages.h"

namespace controls {

BEGIN_MESSAGE_MAP(CDoubleButton, CImageButton)
  ON_WM_MOUSEMOVE()
  ON_WM_SETCURSOR()
END_MESSAGE_MAP()

namespace {
const struct {
  COLORREF colours[3];  // normal, hover, pressed
  int offset;
} kStyles[] = {{{RGB(90, 70, 30), RGB(90, 70, 30), RGB(90, 70, 30)}, 3},
               {{RGB(165, 114, 9), RGB(12, 163, 161), RGB(209, 146, 34)}, 0}};
}  // namespace

void CDoubleButton::SetRightImage(const wchar_t* type, UINT id, bool ofControls) {
  right_ = {type, id, ofControls};
  const CImage picture = right_.Get();
  if (!m_hWnd || picture.IsNull()) return;
  // The left picture has to be set before this, as its size enters the sum. A missing right
  // picture leaves the window as it is.
  SetWindowPos(nullptr, 0, 0, GetImageWidth() + picture.GetWidth(), std::max(GetImageHeight(), picture.GetHeight()),
               SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
}

void CDoubleButton::SetBackgroundImage(const wchar_t* type, UINT id, bool ofControls, int fromParent) {
  background_ = fromParent ? PictureId() : PictureId(type, id, ofControls);
  if (m_hWnd) Invalidate();
}

void CDoubleButton::SetTheTip(const CString& caption, int fontHeight) {
  caption_ = caption, fontHeight_ = fontHeight;
  if (m_hWnd) Invalidate();
}

void CDoubleButton::SetButtonConfig(int style) {
  style_ = style == 1;
  if (m_hWnd) Invalidate();
}

void CDoubleButton::SetButtonTipOffset(int, int y, bool fixed) {
  offset_ = fixed ? std::optional(y) : std::nullopt;
}

COLORREF CDoubleButton::GetTextColorAndTextOffset(int style, int state) {
  if (style != 0 && style != 1) return static_cast<COLORREF>(style);
  // States other than 0 and 1 use the third colour, which keeps the index in range.
  return kStyles[style].colours[state == 0 || state == 1 ? state : 2];
}

// Only the half under the mouse can look pressed.
void CDoubleButton::DrawState(CDC* dc, const CRect& client, State state) {
  const CImage background = background_.Get();
  // The source begins rightSpace_ + 4 pixels before the picture's right edge: with a width of 300
  // and a space of 100, at x = 196.
  background.Draw(*dc, 0, 0, client.Width(), client.Height(), background.GetWidth() - rightSpace_ - 4, 0,
                  client.Width(), client.Height());

  const bool isPressed = state == State::kPressed;
  // In a press on the left half, or without a pressed picture of its own, the right half shows its
  // hover picture.
  const PictureId& right = state == State::kNormal                                ? right_
                           : isPressed && isOverRight_ && !rightPressed_.IsNull() ? rightPressed_
                                                                                  : rightHover_;
  PictureFor(isPressed && isOverRight_ ? State::kHover : state).Get().Draw(*dc, 0, 0);
  right.Get().Draw(*dc, GetImageWidth(), 0);

  // The text stands on the bottom edge of this rectangle, so a larger offset moves it down, by 3
  // pixels in style 0.
  const CRect place(0, 0, GetImageWidth(), client.bottom + offset_.value_or(kStyles[style_].offset));
  DrawCaption(dc, caption_, GetSharedFont(fontHeight_), GetTextColorAndTextOffset(style_, static_cast<int>(state)),
              place, DT_CENTER | DT_BOTTOM | DT_SINGLELINE);
}

void CDoubleButton::OnMouseMove(UINT flags, CPoint point) {
  const bool isOverRight = point.x >= GetImageWidth();
  // Repaints just when the mouse crosses from one half to the other.
  if (std::exchange(isOverRight_, isOverRight) != isOverRight) Invalidate();
  CImageButton::OnMouseMove(flags, point);
}

BOOL CDoubleButton::OnSetCursor(CWnd*, UINT, UINT) {
  SetCursor(LoadCursor(nullptr, IDC_HAND));
  return TRUE;
}

BOOL CDoubleButton::OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) {
  if (message == WM_COMMAND && HIWORD(wParam) == BN_CLICKED) {
    // Posted, so the parent handles it after the click itself has been dealt with. A click by the
    // space bar reports the half the mouse was last over.
    GetParent()->PostMessage(isOverRight_ ? WM_DOUBLEBTN_RIGHT : WM_DOUBLEBTN_LEFT);
  }
  return CImageButton::OnChildNotify(message, wParam, lParam, result);
}

}  // namespace controls
