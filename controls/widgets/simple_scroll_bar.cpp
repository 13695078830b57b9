#include "controls/widgets/simple_scroll_bar.h"

#include <algorithm>
#include <utility>

#include "controls/base/clear_ground.h"
#include "controls/base/gdi_helper.h"
#include "controls/base/messages.h"
#include "controls/base/nine_patch.h"

namespace controls {

IMPLEMENT_DYNCREATE(CSimpleVerScrollBar, CZoltWnd)

BEGIN_MESSAGE_MAP(CSimpleVerScrollBar, CZoltWnd)
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
  ON_WM_LBUTTONUP()
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSEHOVER()
  ON_WM_MOUSELEAVE()
  ON_WM_MOUSEWHEEL()
  ON_WM_CAPTURECHANGED()
  ON_WM_DESTROY()
END_MESSAGE_MAP()

void CSimpleVerScrollBar::SetScrollInfo(const ZScrollInfo* info, bool redraw) {
  if (!m_hWnd || info_ == *info) return;
  info_ = *info;
  if (redraw) Invalidate();
}

CRect CSimpleVerScrollBar::Client() const {
  CRect client;
  GetClientRect(client);
  return client;
}

CRect CSimpleVerScrollBar::Thumb() const {
  CRect thumb = Client();
  if (info_.LastPosition() == 0) return thumb;
  const int64_t length = thumb.Height();
  thumb.top = static_cast<LONG>(length * info_.m_nPos / info_.m_nMax);
  thumb.bottom = thumb.top + static_cast<LONG>(length * info_.m_nPage / info_.m_nMax);
  return thumb;
}

CSimpleVerScrollBar::Part CSimpleVerScrollBar::PartAt(CPoint point) const {
  if (!Client().PtInRect(point)) return Part::kNone;
  const CRect thumb = Thumb();
  return point.y < thumb.top ? Part::kAbove : point.y >= thumb.bottom ? Part::kBelow : Part::kThumb;
}

void CSimpleVerScrollBar::OnPaint() {
  StartClear(this);
  CPaintDC dc(this);
  const UINT state = pressed_ != Part::kNone ? 2 : tracker_.IsOver() ? 1 : 0;
  const CRect track = Client(), thumb = Thumb();
  NinePatch::FromMarks(PictureId(9284 + state).Get()).Draw(dc, track);
  NinePatch::FromMarks(PictureId(9287 + state).Get()).Draw(dc, thumb);
}

void CSimpleVerScrollBar::OnLButtonDown(UINT flags, CPoint point) {
  pressed_ = PartAt(point);
  grabbedAt_ = point.y, grabbedPosition_ = info_.m_nPos;
  SetCapture();
  Invalidate();
  CZoltWnd::OnLButtonDown(flags, point);
}

void CSimpleVerScrollBar::OnMouseMove(UINT flags, CPoint point) {
  tracker_.OnMouseMove(m_hWnd);
  if (pressed_ == Part::kThumb) {
    const double share = static_cast<double>(point.y - grabbedAt_) / std::max(1, Client().Height());
    if (info_.MoveTo(static_cast<int>(share * info_.m_nMax + grabbedPosition_))) Invalidate();
  }
  CZoltWnd::OnMouseMove(flags, point);
}

// A page, when it was pressed there too. A drag ends with the capture.
void CSimpleVerScrollBar::OnLButtonUp(UINT, CPoint point) {
  const Part part = pressed_ == PartAt(point) ? pressed_ : Part::kNone;
  if (GetCapture() == this) ReleaseCapture();
  if (part == Part::kAbove && info_.PageUp()) GetParent()->SendMessage(WM_VSCROLLBAR_NOTIFY, kPageUp);
  if (part == Part::kBelow && info_.PageDown()) GetParent()->SendMessage(WM_VSCROLLBAR_NOTIFY, kPageDown);
}

void CSimpleVerScrollBar::OnCaptureChanged(CWnd*) {
  Invalidate();
  if (std::exchange(pressed_, Part::kNone) == Part::kThumb) GetParent()->SendMessage(WM_VSCROLLBAR_NOTIFY, kMoved);
}

void CSimpleVerScrollBar::OnMouseHover(UINT, CPoint) {
  tracker_.OnMouseHover();
  Invalidate();
}

void CSimpleVerScrollBar::OnMouseLeave() {
  tracker_.OnMouseLeave();
  Invalidate();
}

BOOL CSimpleVerScrollBar::OnMouseWheel(UINT, short delta, CPoint) {
  constexpr int kUnitsPerPixel = 6;  // 20 pixels for each notch
  if (info_.MoveTo(info_.m_nPos - delta / kUnitsPerPixel)) {
    GetParent()->PostMessage(WM_VSCROLLBAR_NOTIFY, kMoved);
    Invalidate();
  }
  return TRUE;
}

void CSimpleVerScrollBar::OnDestroy() {
  tracker_ = {};
  pressed_ = Part::kNone;
  info_.m_nMax = info_.m_nPos = 0;
  CZoltWnd::OnDestroy();
}

}  // namespace controls
