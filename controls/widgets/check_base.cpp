#include "controls/widgets/check_base.h"

#include "controls/base/dialog_place.h"

namespace controls {

IMPLEMENT_DYNCREATE(CCheckBase, CImageButton)

void CCheckBase::SetImage(const wchar_t* type, UINT ticked, UINT clear) {
  ticked_ = PictureId(type, ticked, false);
  SetImages(PictureId(type, clear, false), {}, {});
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
  if (message == WM_COMMAND && HIWORD(wParam) == BN_CLICKED) SetCheck(!check_);
  return CImageButton::OnChildNotify(message, wParam, lParam, result);
}

void CCheckBase::DrawLook(CDC* dc, const CRect& client, Look) {
  (check_ ? ticked_ : PictureFor(Look::kNormal)).Get().Draw(*dc, client);
}

}  // namespace controls
