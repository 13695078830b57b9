/*
 * Turns mouse input into positions in info_, paints the bar and tells the parent, which reads the
 * position with GetScrollInfo. The geometry is worked out for a horizontal bar; points and
 * rectangles are swapped on their way in from the mouse and out to the screen. A press sets
 * pressed_ and takes the capture, moves drag the thumb, and the release either counts as a click
 * or, through the loss of the capture, ends the drag.
 */
#include "controls/widgets/skin_scroll_bar.h"

#include <algorithm>
#include <utility>

#include "controls/base/erase_before_paint.h"
#include "controls/base/gdi_helper.h"

namespace controls {

BEGIN_MESSAGE_MAP(CSkinScrollBar, CZoltWnd)
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
  ON_WM_LBUTTONDBLCLK()
  ON_WM_LBUTTONUP()
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSELEAVE()
  ON_WM_MOUSEWHEEL()
  ON_WM_CAPTURECHANGED()
  ON_WM_DESTROY()
END_MESSAGE_MAP()

void CSkinScrollBar::SetScrollInfo(const ZScrollInfo* info, bool redraw) {
  // Equal values end here, so setting what the bar already holds causes no repaint.
  if ((look_.vertical && !m_hWnd) || info_ == *info) return;
  info_ = *info;
  if (redraw && m_hWnd) Invalidate();
}

// --- Coordinates

CPoint CSkinScrollBar::SwapAxesIfVertical(CPoint point) const {
  return look_.vertical ? CPoint(point.y, point.x) : point;
}

CRect CSkinScrollBar::SwapAxesIfVertical(const CRect& rect) const {
  return {SwapAxesIfVertical(rect.TopLeft()), SwapAxesIfVertical(rect.BottomRight())};
}

CSize CSkinScrollBar::SizeOf(UINT picture) const {
  const CImage image = PictureId(picture).Get();
  return SwapAxesIfVertical(CRect(0, 0, image.GetWidth(), image.GetHeight())).Size();
}

CSize CSkinScrollBar::GetSize() const {
  CRect client;
  GetClientRect(client);
  return SwapAxesIfVertical(client).Size();
}

CSkinScrollBar::Span CSkinScrollBar::GetGroove() const {
  const int from = SizeOf(look_.firstArrow[0]).cx;
  // The groove never gets a negative length. With arrows of 10 pixels and a bar of 15, it runs
  // from 10 to 10.
  return {from, std::max(from, GetSize().cx - SizeOf(look_.lastArrow[0]).cx)};
}

CRect CSkinScrollBar::GetThumb() const {
  constexpr int kShortest = 8;  // length of the thumb for very long content
  if (info_.GetLimit() == 0) return {};
  const Span groove = GetGroove();
  const auto share = [&](int units) {
    // The product is taken in 64 bits: a groove of 500 pixels times 10,000,000 units would
    // overflow an int.
    return static_cast<int>(int64_t{groove.to - groove.from} * units / info_.m_nMax);
  };
  const int before = groove.from + share(std::clamp(info_.m_nPos, 0, info_.GetLimit()));
  // With a groove from 10 to 210, m_nMax 1000, a page of 250, a position of 500 and no body
  // offsets, the thumb runs from 110 to 160.
  int from = before + look_.bodyFrom, to = before + share(info_.m_nPage) + look_.bodyTo;
  if (to - from < kShortest) {
    // A thumb that would pass the end of the groove is pushed back. Starting at 209 in a groove
    // that ends at 210, it runs from 202 to 210.
    to = std::min(from + kShortest, groove.to + look_.bodyTo);
    from = to - kShortest;
  }
  return {from, look_.thumbAcross, to, look_.thumbAcross + SizeOf(look_.body[0]).cy};
}

CRect CSkinScrollBar::GetArrowArea(CSize arrow) const {
  constexpr int kGap = 2;  // between arrow and groove
  return {0, 0, arrow.cx - kGap, arrow.cy};
}

CSkinScrollBar::Part CSkinScrollBar::PartAt(CPoint point) const {
  point = SwapAxesIfVertical(point);
  const CRect thumb = GetThumb();
  // The thumb is tested first, so it wins where it overlaps another part.
  if (thumb.PtInRect(point)) return kThumb;
  if (GetArrowArea(SizeOf(look_.firstArrow[0])).PtInRect(point)) return kFirstArrow;
  // Mirroring the point lets the last arrow use the same area as the first: in a bar of length
  // 100, 99 becomes 0.
  const CPoint mirrored(GetSize().cx - 1 - point.x, point.y);
  if (GetArrowArea(SizeOf(look_.lastArrow[0])).PtInRect(mirrored)) return kLastArrow;
  const Span groove = GetGroove();
  // Only the strip as thick as the thumb takes page clicks. An empty thumb makes this rectangle
  // empty too, so no point falls in it.
  if (!CRect(groove.from, thumb.top, groove.to, thumb.bottom).PtInRect(point)) return kNone;
  return point.x < thumb.left ? kBefore : kBehind;
}

// --- Drawing

void CSkinScrollBar::OnPaint() {
  Refresh();
  EraseBeforePaint(this);
  CPaintDC dc(this);
  Paint(&dc);
}

void CSkinScrollBar::Paint(CDC* dc) const {
  const auto draw = [&](UINT picture, int along, int across) {
    const CPoint at = SwapAxesIfVertical(CPoint(along, across));
    PictureId(picture).Get().Draw(*dc, at.x, at.y);
  };
  const auto tile = [&](UINT picture, int from, int to, int across) {
    const CRect place = SwapAxesIfVertical(CRect(from, across, to, across + SizeOf(picture).cy));
    GdiHelper::TileDraw(dc, PictureId(picture).Get(), place);
  };
  const auto drawArrow = [&](const UINT(&pictures)[3], Part arrow, int along) {
    constexpr BYTE kFaint = 255 * 2 / 5;
    const CPoint at = SwapAxesIfVertical(CPoint(along, 0));
    // A pressed arrow looks pressed only while the mouse is over it; outside it returns to normal
    // although pressed_ is kept.
    const int state = hovered_ != arrow ? 0 : pressed_ == arrow ? 2 : 1;
    PictureId(pictures[state]).Get().AlphaBlend(*dc, at.x, at.y, IsWindowEnabled() ? 255 : kFaint);
  };

  const Span groove = GetGroove();
  drawArrow(look_.firstArrow, kFirstArrow, 0);
  tile(look_.groove, groove.from, groove.to, look_.grooveAcross);
  drawArrow(look_.lastArrow, kLastArrow, groove.to);

  const CRect thumb = GetThumb();
  if (thumb.IsRectEmpty()) return;
  const int lit = IsDragged() || (look_.glows && hovered_ == kThumb);
  draw(look_.head[lit], thumb.left - SizeOf(look_.head[lit]).cx, thumb.top);
  tile(look_.body[lit], thumb.left, thumb.right, thumb.top);
  draw(look_.tail[lit], thumb.right, thumb.top);
}

// --- Mouse

bool CSkinScrollBar::Move(Part part) {
  switch (part) {
    case kFirstArrow:
      return info_.LineUp();
    case kLastArrow:
      return info_.LineDown();
    case kBefore:
      return info_.PageUp();
    case kBehind:
      return info_.PageDown();
    default:
      return false;
  }
}

void CSkinScrollBar::Notify(UINT code) {
  GetParent()->SendMessage(look_.notice, code);
}

void CSkinScrollBar::MoveAndNotify(Part part) {
  // At either end nothing moves, and the parent hears nothing. kNone and kThumb also stop here.
  if (!Move(part)) return;
  Invalidate();
  Notify(static_cast<UINT>(part));
}

void CSkinScrollBar::SetHovered(Part part) {
  if (std::exchange(hovered_, part) != part) Invalidate();
}

void CSkinScrollBar::OnLButtonDown(UINT flags, CPoint point) {
  Refresh();
  // hovered_ is set as well, since a press can arrive without a mouse move before it.
  pressed_ = hovered_ = PartAt(point);
  grabbedAt_ = SwapAxesIfVertical(point).x, grabbedPosition_ = info_.m_nPos;
  // With the capture, moves and the release reach the bar even when the mouse has left it.
  SetCapture();
  Invalidate();
  if (look_.notice) CZoltWnd::OnLButtonDown(flags, point);  // the list keeps the focus while its bar is used
}

// The second of two quick clicks arrives as a double click, but is an ordinary press here.
void CSkinScrollBar::OnLButtonDblClk(UINT flags, CPoint point) {
  SendMessage(WM_LBUTTONDOWN, flags, MAKELPARAM(point.x, point.y));
}

void CSkinScrollBar::OnMouseMove(UINT flags, CPoint point) {
  tracker_.OnMouseMove(m_hWnd);
  if (IsDragged()) {
    const Span groove = GetGroove();
    // The distance is measured from where the drag began, not from the last move, so rounding does
    // not add up. In a groove of 200 pixels with m_nMax 1000, dragging 20 pixels from position 300
    // gives 400. The lower bound of 1 prevents a division by zero.
    const double share =
        static_cast<double>(SwapAxesIfVertical(point).x - grabbedAt_) / std::max(1, groove.to - groove.from);
    const double position = std::clamp<double>(share * info_.m_nMax + grabbedPosition_, 0, info_.GetLimit());
    // A drag repaints only the bar; the parent is told when it ends.
    if (info_.MoveTo(static_cast<int>(position))) Invalidate();
  } else {
    Refresh();
    SetHovered(PartAt(point));
  }
  CZoltWnd::OnMouseMove(flags, point);
}

// A click counts if it began on the same part. A drag ends in OnCaptureChanged.
void CSkinScrollBar::OnLButtonUp(UINT, CPoint point) {
  SetHovered(PartAt(point));
  // This must be settled before ReleaseCapture, which calls OnCaptureChanged at once and so clears
  // pressed_.
  const Part clicked = pressed_ == hovered_ && !IsDragged() ? pressed_ : kNone;
  if (GetCapture() == this) ReleaseCapture();
  MoveAndNotify(clicked);
}

void CSkinScrollBar::OnCaptureChanged(CWnd*) {
  Invalidate();
  // Also runs when another window takes the capture, so a drag that is cut short is still
  // reported. pressed_ is cleared first, and the parent's handler finds the bar released.
  if (std::exchange(pressed_, kNone) == kThumb) Notify(SB_THUMBPOSITION);
}

void CSkinScrollBar::OnMouseLeave() {
  tracker_.OnMouseLeave();
  SetHovered(kNone);
}

BOOL CSkinScrollBar::OnMouseWheel(UINT, short delta, CPoint) {
  // Turning the wheel forward gives a positive delta and a smaller position. The division drops
  // the remainder: with 6 units for each pixel, a delta of 5 moves nothing.
  if (info_.MoveTo(info_.m_nPos - delta / look_.wheelUnits)) {
    GetParent()->PostMessage(look_.notice, SB_THUMBPOSITION);
    Invalidate();
  }
  return TRUE;
}

void CSkinScrollBar::OnDestroy() {
  tracker_ = {};
  pressed_ = hovered_ = kNone;
  // A vertical bar that is created again starts with no content. A horizontal one keeps its
  // values.
  if (look_.vertical) info_.m_nMax = info_.m_nPos = 0;
  CZoltWnd::OnDestroy();
}

}  // namespace controls
