#include "model/morvane/pages/widgets/hover_button.h"

#include "platform/controls/look.h"

namespace morvane {

CRect FitPicture(CSize picture, const CRect& room) {
  const double ratio = picture.cy ? static_cast<double>(picture.cx) / picture.cy : 1;
  if (picture.cx > room.Width()) picture = CSize(room.Width(), static_cast<int>(room.Width() / ratio));
  if (picture.cy > room.Height()) picture = CSize(static_cast<int>(room.Height() * ratio), room.Height());
  const CPoint corner(room.left + (room.Width() - picture.cx) / 2, room.top + (room.Height() - picture.cy) / 2);
  return {corner, picture};
}

void CXPButton::PreSubclassWindow() {
  CButton::PreSubclassWindow();
  ModifyStyle(0, BS_OWNERDRAW);
}

bool CXPButton::LoadPicture(const CString& path) {
  const bool isLoaded = m_picture.Load(path);
  m_picture.Premultiply();
  if (m_hWnd) Invalidate();
  return isLoaded;
}

void CXPButton::DrawItem(DRAWITEMSTRUCT* item) {
  const bool isHovered = item->itemState & ODS_HOTLIGHT, isFocused = item->itemState & ODS_FOCUS;
  look::Plate face = {look::kCard, look::kLine, 8, 1};
  if (isFocused) face.border = look::kAccent, face.thickness = 2;
  if (isHovered) face.background = look::kAccentSoft, face.border = look::kAccentHover;
  if (item->itemState & ODS_SELECTED) face.background = look::kPressSoft;
  look::Draw(item->hDC, item->rcItem, face);

  constexpr int kEdge = 5;
  CRect room = item->rcItem;
  room.DeflateRect(kEdge, kEdge);
  if (!m_picture.IsNull()) m_picture.Draw(item->hDC, FitPicture({m_picture.GetWidth(), m_picture.GetHeight()}, room));
}

}  // namespace morvane
