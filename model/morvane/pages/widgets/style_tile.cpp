#include "model/morvane/pages/widgets/style_tile.h"

#include <utility>

#include "platform/controls/look.h"

namespace morvane {

namespace {
constexpr int kWidth = 159, kHeight = 247;
}

BEGIN_MESSAGE_MAP(CMenuSelectorStc, CStatic)
  ON_WM_PAINT()
END_MESSAGE_MAP()

BOOL CMenuSelectorStc::PreCreateWindow(CREATESTRUCT& create) {
  create.cx = kWidth, create.cy = kHeight;
  return CStatic::PreCreateWindow(create);
}

void CMenuSelectorStc::PreSubclassWindow() {
  CStatic::PreSubclassWindow();
  SetWindowPos(nullptr, 0, 0, kWidth, kHeight, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
}

void CMenuSelectorStc::SetSelected(bool selected) {
  if (std::exchange(m_bSelected, selected) != selected && m_hWnd) Invalidate();
}

int CMenuSelectorStc::SetImage(const wchar_t* path) {
  const bool isLoaded = m_image.Load(path);
  m_image.Premultiply();
  if (m_hWnd) Invalidate();
  return isLoaded;
}

void CMenuSelectorStc::OnPaint() {
  constexpr int kPicture = 4, kRing = 2;
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  look::Draw(dc, client, {look::kCard, m_bSelected ? look::kAccent : CLR_INVALID, 0, kRing});
  client.DeflateRect(kPicture, kPicture);
  m_image.Draw(dc, client);
}

}  // namespace morvane
