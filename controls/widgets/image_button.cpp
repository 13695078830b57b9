#include "controls/widgets/image_button.h"

#include "controls/base/caption.h"
#include "controls/base/dialog_place.h"
#include "controls/base/erase_before_paint.h"
#include "controls/base/messages.h"

namespace controls {

IMPLEMENT_DYNCREATE(CImageButton, CButton)
IMPLEMENT_DYNCREATE(CZoltButton, CImageButton)

BEGIN_MESSAGE_MAP(CImageButton, CButton)
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSEHOVER()
  ON_WM_MOUSELEAVE()
  ON_WM_PAINT()
  ON_WM_DESTROY()
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CZoltButton, CImageButton)
  ON_WM_MOUSEHOVER()
  ON_WM_MOUSELEAVE()
END_MESSAGE_MAP()

void CImageButton::SetImages(PictureId normal, PictureId hover, PictureId pressed) {
  normal_ = std::move(normal), hover_ = std::move(hover), pressed_ = std::move(pressed);
  ResizeTo(normal_);
}

// Without a picture the button keeps its size, or it would vanish.
void CImageButton::ResizeTo(const PictureId& id) {
  if (!m_hWnd) return;
  const CImage picture = id.Get();
  CRect client;
  GetClientRect(client);
  const CSize size(picture.GetWidth(), picture.GetHeight());
  if (picture.IsNull() || size == client.Size()) return;
  SetWindowPos(nullptr, 0, 0, size.cx, size.cy, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
}

void CImageButton::SetBackground(COLORREF colour) {
  colour == CLR_INVALID ? background_.DeleteObject() : background_.CreateSolidBrush(colour);
  if (m_hWnd) Invalidate();
}

void CImageButton::SetShadowFlag(bool shadow) {
  tracker_ = {};
  if (m_hWnd) EnableWindow(!shadow);
}

PictureId CImageButton::PictureFor(State state) const {
  if (state == State::kPressed) return pressed_.IsNull() ? hover_ : pressed_;
  return state == State::kHover ? hover_ : normal_;
}

void CImageButton::DrawItem(DRAWITEMSTRUCT* item) {
  CDC* dc = CDC::FromHandle(item->hDC);
  CRect client;
  GetClientRect(client);
  if (!(item->itemState & ODS_DISABLED)) {
    if (background_.m_hObject) dc->FillRect(client, &background_);
    DrawState(dc, client,
              item->itemState & ODS_SELECTED ? State::kPressed
              : IsHovered()                  ? State::kHover
                                             : State::kNormal);
    return;
  }
  constexpr BYTE kFaint = 255 * 2 / 5;
  CImage faint;
  if (!faint.Create(client.Width(), client.Height(), 32)) return;
  DrawState(CDC::FromHandle(faint.GetDC()), client, State::kNormal);
  faint.ReleaseDC();
  faint.AlphaBlend(*dc, 0, 0, kFaint);
}

void CImageButton::DrawState(CDC* dc, const CRect&, State state) {
  PictureFor(state).Get().Draw(*dc, 0, 0);
}

void CImageButton::OnPaint() {
  EraseBeforePaint(this);
  Default();
}

void CImageButton::OnMouseMove(UINT flags, CPoint point) {
  tracker_.OnMouseMove(m_hWnd);
  CButton::OnMouseMove(flags, point);
}

void CImageButton::OnMouseHover(UINT, CPoint) {
  tracker_.OnMouseHover();
  Invalidate();
}

void CImageButton::OnMouseLeave() {
  tracker_.OnMouseLeave();
  Invalidate();
}

void CImageButton::OnDestroy() {
  tracker_ = {};
  CButton::OnDestroy();
}

// --- CZoltButton

CZoltButton::CZoltButton() {
  SetImages(7142, 7143, 7143);
}

void CZoltButton::InitButton(UINT normal, UINT hover, UINT pressed, const CString& caption, const CString&,
                             COLORREF text, COLORREF textHover, UINT fontHeight) {
  text_ = text, textHover_ = textHover;
  fontHeight_ = static_cast<int>(fontHeight);
  SetImages(normal, hover, pressed);
  SetButtonText(caption);
}

int CZoltButton::CreateFromButton(UINT id, CWnd* dialog, UINT normal, UINT hover, UINT pressed, COLORREF text,
                                  UINT fontHeight) {
  const auto place = TakeDialogPlace(dialog, id);
  if (!place) return 0;
  InitButton(normal, hover, pressed, place->text, {}, text, text, fontHeight);
  stretched_ = place->rect.Size();
  return Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, place->rect, dialog, id);
}

void CZoltButton::Stretch(const CRect& place) {
  stretched_ = place.Size();
  MoveWindow(place);
}

void CZoltButton::SetButtonText(const CString& caption) {
  caption_ = caption;
  if (m_hWnd) Invalidate();
}

void CZoltButton::DrawState(CDC* dc, const CRect& client, State state) {
  if (forceHover_) {
    state = State::kHover;
  } else if (forcePressed_) {
    state = State::kPressed;
  }
  const bool pressed = state == State::kPressed, moved = pressed || forceHover_;
  const bool coloured = moved || (state == State::kHover && colouredHover_);

  const CImage picture = PictureFor(state).Get();
  CSize size = stretched_ == CSize() ? CSize(picture.GetWidth(), picture.GetHeight()) : stretched_;
  if (size == CSize()) size = client.Size();
  picture.Draw(*dc, 0, 0, size.cx, size.cy);

  CFont* font = GetSharedFont(fontHeight_);
  if (textShadow_ && !forceHover_ && state != State::kNormal) {
    CRect shadow = client;
    shadow.top += pressed ? 3 : 1;
    if (pressed) shadow.right += 2;
    DrawCaption(dc, caption_, font, RGB(50, 100, 40), shadow, kCentred);
  }
  CRect place(CPoint(), size);
  if (moved) place.OffsetRect(2, 2);
  DrawCaption(dc, caption_, font, coloured ? textHover_ : text_, place, kCentred);
}

void CZoltButton::OnMouseHover(UINT flags, CPoint point) {
  CImageButton::OnMouseHover(flags, point);
  GetParent()->PostMessage(WM_BTN_HOVER_STATE);
}

void CZoltButton::OnMouseLeave() {
  CImageButton::OnMouseLeave();
  GetParent()->PostMessage(WM_BTN_HOVER_STATE);
}

}  // namespace controls
