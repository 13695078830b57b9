/*
 * Lays out the two bars along the right and bottom edges, and paints the content over a tiled
 * checkerboard in the rest. A change of size goes through MoveScrollBar to InitialScrollBar, which
 * returns both bars to position 0. A scrolled bar merely invalidates the drawing area, and OnPaint
 * draws it anew.
 */
#include "controls/ninepatch/scroll_pane.h"

#include <algorithm>

#include "controls/base/gdi_helper.h"
#include "controls/base/messages.h"

namespace controls {

BEGIN_MESSAGE_MAP(CScrollPane, CStatic)
  ON_WM_PAINT()
  ON_WM_ERASEBKGND()
  ON_WM_SIZE()
  ON_WM_MOUSEWHEEL()
  ON_MESSAGE(WM_NINEPATCH_HSCROLL, &CScrollPane::OnScrolled)
  ON_MESSAGE(WM_NINEPATCH_VSCROLL, &CScrollPane::OnScrolled)
END_MESSAGE_MAP()

namespace {
constexpr int kBar = 17;
constexpr UINT kCheckerboard = 8064;
}  // namespace

void CScrollPane::CreateScrollBar() {
  horizontal_.Create(WS_CHILD | WS_VISIBLE, CRect(), this, 0);
  vertical_.Create(WS_CHILD | WS_VISIBLE, CRect(), this, 0);
  MoveScrollBar();
}

CRect CScrollPane::GetEnableEditRect() const {
  CRect client;
  GetClientRect(client);
  return {0, 0, std::max(0, client.right - kBar), std::max(0, client.bottom - kBar)};
}

void CScrollPane::MoveScrollBar() {
  // WM_SIZE can come before CreateScrollBar. vertical_ is created second, so its handle stands for
  // both bars.
  if (!vertical_.m_hWnd) return;
  const CRect area = GetEnableEditRect();
  horizontal_.MoveWindow(0, area.bottom, area.right, kBar);
  vertical_.MoveWindow(area.right, 0, kBar, area.bottom);
  InitialScrollBar();
}

void CScrollPane::InitialScrollBar() {
  const CSize area = GetEnableEditRect().Size(), content = GetContentSize();
  const auto init = [](CNewScrollBar& bar, int length, int view) {
    // The page is cut to the length, so that the limit is not negative: content of 300 pixels in a
    // view of 500 gives a page of 300 and a limit of 0.
    const ZVScrollInfo info{length, std::min(view, length), 0, 5};
    bar.SetScrollInfo(&info, true);
    bar.EnableWindow(view < length);
  };
  init(horizontal_, content.cx, area.cx);
  init(vertical_, content.cy, area.cy);
  InvalidateDrawRect();
}

void CScrollPane::OnSize(UINT type, int cx, int cy) {
  CStatic::OnSize(type, cx, cy);
  MoveScrollBar();
}

BOOL CScrollPane::OnMouseWheel(UINT flags, short delta, CPoint screen) {
  vertical_.SendMessage(WM_MOUSEWHEEL, MAKEWPARAM(flags, delta), MAKELPARAM(screen.x, screen.y));
  return TRUE;
}

void CScrollPane::OnPaint() {
  CPaintDC dc(this);
  const CRect area = GetEnableEditRect();
  dc.IntersectClipRect(area);
  GdiHelper::TileDraw(&dc, PictureId(kCheckerboard).Get(), area);
  if (GetContentSize() != CSize()) DrawContent(&dc);
}

}  // namespace controls
