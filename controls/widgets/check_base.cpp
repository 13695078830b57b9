/*
 * Keeps a tick state on top of CImageButton and paints one of two pictures for it, the same
 * whether the mouse is over the box or not.
 */
#include "controls/widgets/check_base.h"

#include "controls/base/dialog_place.h"

namespace controls {

IMPLEMENT_DYNCREATE(CCheckBase, CImageButton)

void CCheckBase::SetImage(const wchar_t* type, UINT ticked, UINT unticked) {
  ticked_ = PictureId(type, ticked, false);
  SetImages(PictureId(type, unticked, false), {}, {});
  if (m_hWnd) Invalidate();
}

BOOL CCheckBase::CreateFromCheckBox(UINT id, CWnd* dialog) {
  const auto place = TakeDialogPlace(dialog, id);
  return place && Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, place->rect, dialog, id);
}

void CCheckBase::SetCheck(int check) {
  check_ = check;
  if (m_hWnd) Invalidate();
}

BOOL CCheckBase::OnChildNotify(UINT message, WPARAM wParam, LPARAM lParam, LRESULT* result) {
  // MFC offers the notification to the control before the parent's own handlers, so the state
  // changes first. A nonzero state becomes 0, and 0 becomes 1.
  if (message == WM_COMMAND && HIWORD(wParam) == BN_CLICKED) SetCheck(!check_);
  return CImageButton::OnChildNotify(message, wParam, lParam, result);
}

void CCheckBase::DrawState(CDC* dc, const CRect& client, State) {
  (check_ ? ticked_ : PictureFor(State::kNormal)).Get().Draw(*dc, client);
}

}  // namespace controls
