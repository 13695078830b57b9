/*
 * Stores the looks of the label and draws them in OnPaint according to the pressed flag. The
 * setters repaint only an existing window, so texts and colours can also be set before it is
 * created.
 */
#include "controls/widgets/tab_static.h"

#include "controls/base/caption.h"
#include "controls/base/dialog_place.h"
#include "controls/base/erase_before_paint.h"

namespace controls {

IMPLEMENT_DYNCREATE(CTabStatic, CStatic)

BEGIN_MESSAGE_MAP(CTabStatic, CStatic)
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
END_MESSAGE_MAP()

BOOL CTabStatic::CreateFromStatic(UINT id, CWnd* dialog) {
  const auto place = TakeDialogPlace(dialog, id);
  if (!place) return FALSE;
  text_ = place->text;
  // Without SS_NOTIFY a static control lets the mouse through to its parent, and OnLButtonDown
  // would not be called.
  return Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, place->rect, dialog, id);
}

void CTabStatic::SetStcText(const CString& text, COLORREF normal, COLORREF pressed, UINT fontHeight) {
  text_ = text;
  colours_[0] = normal, colours_[1] = pressed;
  fontHeight_ = static_cast<int>(fontHeight);
  if (m_hWnd) Invalidate();
}

BOOL CTabStatic::SetImage(const CString& type, UINT normal, UINT pressed) {
  const PictureId pictures[] = {{type, normal, false}, {type, pressed, false}};
  const CImage first = pictures[0].Get();
  // Checked before anything is stored, so a missing normal picture leaves the former look in
  // place.
  if (first.IsNull()) return FALSE;
  pictures_[0] = pictures[0], pictures_[1] = pictures[1];
  if (m_hWnd) {
    SetWindowPos(nullptr, 0, 0, first.GetWidth(), first.GetHeight(), SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
    Invalidate();
  }
  // Both pictures are in use by now; FALSE here means that just the pressed one is missing.
  return !pictures[1].Get().IsNull();
}

void CTabStatic::SetBackColor(COLORREF colour) {
  background_ = colour;
  if (m_hWnd) Invalidate();
}

void CTabStatic::SetPressedFlag(bool pressed) {
  pressed_ = pressed;
  if (m_hWnd) Invalidate();
}

void CTabStatic::OnLButtonDown(UINT flags, CPoint point) {
  SetPressedFlag(true);
  CStatic::OnLButtonDown(flags, point);
}

void CTabStatic::OnPaint() {
  EraseBeforePaint(this);
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  if (background_ != CLR_INVALID) return dc.FillSolidRect(client, background_);
  // The flag serves as the index: false is 0, normal, and true is 1, pressed.
  pictures_[pressed_].Get().Draw(dc, 0, 0);
  DrawCaption(&dc, text_, GetSharedFont(fontHeight_, FW_NORMAL, L"黑体"), colours_[pressed_], client, kCentred);
}

}  // namespace controls
