/*
 * Draws captions over picture buttons and adapts how some of these buttons react when the mouse
 * leaves them. CImageButton paints the picture and keeps the state; the DrawState overrides here
 * then place the text on top, moved a little while pressed. The fixed buttons differ just in the
 * Style values they hand to CaptionButton. CZoltLoginBtn draws text without a picture and fits its
 * window to that text.
 */
#include "controls/widgets/caption_button.h"

#include "controls/base/caption.h"

namespace controls {

// --- CImageButtonTransparent

void CImageButtonTransparent::SetTipName(const CString& caption, int fontHeight) {
  caption_ = caption, fontHeight_ = fontHeight;
  if (m_hWnd) Invalidate();
}

void CImageButtonTransparent::SetButtonConfig(int style) {
  // Anything but 1 becomes 0, so style_ can serve as an index into kStyles.
  style_ = style == 1;
  if (m_hWnd) Invalidate();
}

void CImageButtonTransparent::SetButtonTipOffset(int x, int y, bool fixed) {
  offset_ = fixed ? std::optional(CPoint(x, y)) : std::nullopt;
}

namespace {
const struct {
  COLORREF normal, active;
  CPoint offset;
} kStyles[] = {{RGB(121, 121, 121), RGB(133, 255, 26), {-10, 2}}, {RGB(165, 114, 9), RGB(12, 163, 161), {-12, 5}}};
}  // namespace

COLORREF CImageButtonTransparent::GetTextColorAndTextOffset(int style, int state) {
  if (style != 0 && style != 1) return static_cast<COLORREF>(style);
  return state ? kStyles[style].active : kStyles[style].normal;
}

void CImageButtonTransparent::DrawState(CDC* dc, const CRect& client, State state) {
  CImageButton::DrawState(dc, client, state);
  if (caption_.IsEmpty()) return;
  const CPoint offset = offset_.value_or(kStyles[style_].offset);
  const int shift = state == State::kPressed ? 3 : 0;
  // A negative x pulls the right edge in, and the text is aligned to that edge. In style 0 a
  // client of 100 x 40 gives (0, 2, 90, 40), and (0, 2, 93, 43) while pressed: the text moves 3
  // pixels right but only half as far down, since the top stays and the text is centred.
  const CRect place(client.left, client.top + offset.y, client.right + offset.x + shift, client.bottom + shift);
  DrawCaption(dc, caption_, GetSharedFont(fontHeight_), GetTextColorAndTextOffset(style_, state != State::kNormal),
              place, DT_RIGHT | DT_VCENTER | DT_SINGLELINE);
}

// --- Fixed captions

void CaptionButton::PreSubclassWindow() {
  // MFC calls this once the window handle is attached, so the pictures can set the window's size,
  // which they could not do from the constructor.
  SetImages(style_.normal, style_.hover, style_.pressed);
}

void CaptionButton::DrawState(CDC* dc, const CRect& client, State state) {
  CImageButton::DrawState(dc, client, state);
  const CPoint offset = state == State::kPressed ? style_.offsetPressed : style_.offset;
  DrawCaption(dc, style_.caption, GetSharedFont(style_.fontHeight), style_.colour, client + offset, kCentred);
}

BEGIN_MESSAGE_MAP(CellButton, CImageButton)
  ON_WM_MOUSELEAVE()
END_MESSAGE_MAP()

void CellButton::OnMouseLeave() {
  CImageButton::OnMouseLeave();
  GetParent()->SendMessage(WM_MOUSELEAVE);
}

IMPLEMENT_DYNAMIC(CCtrlWndDelButton, CImageButton)

CCtrlWndDelButton::CCtrlWndDelButton()
    : CellButton({9331, 9331, 9333, L"删除", 20, RGB(89, 89, 89), {0, -1}, {0, -1}}) {}
// Normal and hover share one picture and the two offsets are equal, so just the pressed picture
// makes a difference.
CCtrlWndImpButton::CCtrlWndImpButton()
    : CellButton({9330, 9330, 9332, L"编辑", 20, RGB(89, 89, 89), {0, -1}, {0, -1}}) {}
ZoltDeleteButton::ZoltDeleteButton() : RowButton({7001, 7002, 7003, L"恢复", 17, RGB(0, 0, 0), {0, 0}, {1, 1}}) {}
ZoltImportButton::ZoltImportButton() : RowButton({7004, 7005, 7000, L"编辑", 17, RGB(0, 0, 0), {0, 0}, {1, 1}}) {}

BEGIN_MESSAGE_MAP(RowButton, CImageButton)
  ON_WM_MOUSELEAVE()
END_MESSAGE_MAP()

void RowButton::OnMouseLeave() {
  CPoint mouse;
  // WM_MOUSELEAVE carries no position, so the cursor is asked for it, in screen coordinates.
  GetCursorPos(&mouse);
  CRect parent;
  GetParent()->ScreenToClient(&mouse);
  GetParent()->GetClientRect(parent);
  if (!stays_ && !parent.PtInRect(mouse)) ShowWindow(SW_HIDE);
  CImageButton::OnMouseLeave();
}

// --- CZoltLoginBtn

IMPLEMENT_DYNAMIC(CZoltLoginBtn, CImageButton)

BEGIN_MESSAGE_MAP(CZoltLoginBtn, CImageButton)
  ON_WM_SIZE()
  ON_WM_SETCURSOR()
END_MESSAGE_MAP()

void CZoltLoginBtn::SetDrawText(const CString& text, int fontHeight, bool underline) {
  text_ = text, fontHeight_ = fontHeight, underline_ = underline;
  ModifyWinRectBySelf();
}

// Keeps the right and top edges of place_ and computes the others. With right 300, top 10 and a
// text of 36 x 15, left becomes 254 and bottom 31, or 32 when underlined. Before the window exists
// only place_ changes.
void CZoltLoginBtn::ModifyWinRectBySelf() {
  if (text_.IsEmpty()) return;
  const CSize size = MeasureCaption(text_, GetSharedFont(fontHeight_, FW_BOLD));
  place_.left = place_.right - size.cx - 10;
  place_.bottom = place_.top + size.cy + 6 + underline_;
  if (!m_hWnd) return;
  MoveWindow(place_);
  Invalidate();
}

void CZoltLoginBtn::DrawState(CDC* dc, const CRect& client, State state) {
  const COLORREF colour = state == State::kNormal ? RGB(123, 123, 123) : RGB(140, 195, 65);
  CFont* const font = GetSharedFont(fontHeight_, FW_BOLD);
  DrawCaption(dc, text_, font, colour, client, DT_RIGHT | DT_VCENTER | DT_SINGLELINE | DT_NOPREFIX);
  // The text is aligned right, so its measured width tells where the line below it has to begin.
  const int width = MeasureCaption(text_, font).cx;
  if (underline_) dc->FillSolidRect(client.right - width, client.bottom - 3, width, 1, colour);
}

void CZoltLoginBtn::OnSize(UINT type, int cx, int cy) {
  CImageButton::OnSize(type, cx, cy);
  // MoveWindow may lead back here, but the same text gives the same rectangle, and an unchanged
  // size sends no further WM_SIZE.
  ModifyWinRectBySelf();
}

BOOL CZoltLoginBtn::OnSetCursor(CWnd*, UINT, UINT) {
  // TRUE ends the handling of the message; otherwise the window class's cursor would replace the
  // hand.
  SetCursor(LoadCursor(nullptr, IDC_HAND));
  return TRUE;
}

}  // namespace controls
