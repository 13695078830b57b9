/*
 * Provides the frame of a strip of pictures: OnSize places the scroll bar and works out the area
 * for the pictures, and OnPaint hands that area to DrawThumbs of the derived class. OnSize also
 * raises m_bRedraw, which is not cleared here.
 */
#include "controls/widgets/thumb_wnd.h"

#include <utility>

#include "controls/base/gdi_helper.h"
#include "controls/base/mem_dc.h"

namespace controls {

IMPLEMENT_DYNAMIC(CThumbWnd, CZoltWnd)

BEGIN_MESSAGE_MAP(CThumbWnd, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_SIZE()
  ON_WM_PAINT()
END_MESSAGE_MAP()

namespace {
constexpr UINT kScrollBar = 1;
constexpr UINT kBackground = 7035, kCover = 9255;               // repeated; stretched over the whole strip
constexpr UINT kLeftGap = 7062, kRightGap = 7058, kGap = 7056;  // only their sizes are used
}  // namespace

int CThumbWnd::OnCreate(CREATESTRUCT* create) {
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  // Created with an empty rectangle, as OnSize gives the bar its place.
  m_wndHScroll.Create(WS_VISIBLE, CRect(), this, kScrollBar);
  return 0;
}

void CThumbWnd::OnSize(UINT type, int cx, int cy) {
  CZoltWnd::OnSize(type, cx, cy);
  constexpr int kBarHeight = 26, kTop = 4, kAboveBar = 22;
  m_wndHScroll.SetWindowPos(nullptr, 0, cy - kBarHeight, cx, kBarHeight, SWP_NOZORDER);
  m_rcThumb = {PictureId(kLeftGap).Get().GetWidth(), kTop, cx - PictureId(kRightGap).Get().GetWidth(),
               cy - PictureId(kGap).Get().GetHeight() - kAboveBar};

  constexpr int kNormal = 1022;  // the width if the main window is not maximised
  const int former = std::exchange(width_, cx);
  // Going from 1022 to 1100 or back raises the flag, 1100 to 1050 does not. The first size never
  // does, as width_ starts at -1.
  if ((former == kNormal && cx > kNormal) || (former > kNormal && cx == kNormal)) m_bRedraw = true;
}

void CThumbWnd::OnPaint() {
  CPaintDC window(this);
  CRect client;
  GetClientRect(client);
  CMemDC buffer(&window, &client);
  GdiHelper::TileDraw(&buffer, PictureId(kBackground).Get(), client);
  // The order matters: the cover goes over the background, and the pictures over both.
  PictureId(kCover).Get().Draw(buffer, client);
  DrawThumbs(window, buffer, m_rcThumb);
}

}  // namespace controls
