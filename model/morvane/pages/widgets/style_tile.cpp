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
  constexpr BYTE kFaint = 90;
  m_image.AlphaBlend(dc, client.left, client.top, client.Width(), client.Height(), 0, 0, m_image.GetWidth(),
                     m_image.GetHeight(), IsWindowEnabled() ? 255 : kFaint);
}

}  // namespace morvane
