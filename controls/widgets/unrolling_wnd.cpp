/*
 * Opens a pop-up at a height of one step and lets a timer enlarge it until the full height is
 * reached.
 */
#include "controls/widgets/unrolling_wnd.h"

#include <algorithm>

namespace controls {

BEGIN_MESSAGE_MAP(UnrollingWnd, CWnd)
  ON_WM_CLOSE()
  ON_WM_TIMER()
END_MESSAGE_MAP()

BOOL UnrollingWnd::Create(CWnd* owner) {
  return CreateEx(0, AfxRegisterWndClass(CS_DROPSHADOW | CS_SAVEBITS), L"", WS_POPUP, CRect(), owner, 0);
}

void UnrollingWnd::Unroll(const RECT& anchor, bool aside, CSize size, int step) {
  constexpr UINT kStepTime = 5;
  RECT work;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
  int left = aside ? anchor.right : anchor.left, top = aside ? anchor.top : anchor.bottom;
  // With a work area up to 1920, an anchor at 1800 and a width of 200, the pop-up would end at
  // 2000, so it starts at 1600.
  if (left + size.cx > work.right) left = anchor.left - size.cx;
  if (top + size.cy > work.bottom) top = anchor.top - size.cy;

  height_ = size.cy, step_ = step;
  MoveWindow(left, top, size.cx, step);
  // Shows the window without activating it, so the owner keeps the focus.
  ShowWindow(SW_SHOWNA);
  SetTimer(1, kStepTime);
}

void UnrollingWnd::OnTimer(UINT_PTR id) {
  CRect rect;
  GetWindowRect(rect);
  // The last step is cut to fit: a height of 100 in steps of 30 goes 30, 60, 90, 100.
  const int height = std::min(rect.Height() + step_, height_);
  if (height == height_) KillTimer(id);
  MoveWindow(rect.left, rect.top, rect.Width(), height);
}

}  // namespace controls
