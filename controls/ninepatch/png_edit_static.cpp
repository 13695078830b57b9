/*
 * Shows the enlarged picture and lets the user move or resize the frame around the stretching
 * area. The frame is stored in screen pixels from the corner of the picture and converted to
 * picture pixels only in GetElongateRect. Mouse input goes through a short-lived tracker in window
 * coordinates, keys change the frame directly, and both end in UpdateStatic, which repaints and
 * makes the preview fetch the new area.
 */
#include "controls/ninepatch/png_edit_static.h"

#include <algorithm>

#include "controls/ninepatch/preview_static.h"

namespace controls {

BEGIN_MESSAGE_MAP(CPNGEditStatic, CScrollPane)
  ON_WM_LBUTTONDOWN()
  ON_WM_SETCURSOR()
END_MESSAGE_MAP()

namespace {
constexpr int kMargin = 20;  // around the picture
}

// --- CElongateTracker

CElongateTracker::CElongateTracker() {
  m_nStyle = resizeOutside | handlesOnBorder;
  m_sizeMin = {1, 1};
}

void CElongateTracker::AdjustRect(int hit, RECT* rect) {
  CMyTracker::AdjustRect(hit, rect);
  if (hit == hitMiddle) {
    // Moving keeps the size, so the whole frame is pushed back by the overshoot. With limits of
    // 0..240, a frame dragged to 860..940 is moved by -700 and ends at 160..240.
    m_rect.OffsetRect(std::max(0, limits.left - m_rect.left) - std::max(0, m_rect.right - limits.right),
                      std::max(0, limits.top - m_rect.top) - std::max(0, m_rect.bottom - limits.bottom));
    return;
  }
  // When resizing, each edge is limited on its own. An edge may pass the opposite one here;
  // OnLButtonDown sorts them afterwards.
  for (int* x : {&m_rect.left, &m_rect.right}) *x = std::clamp(*x, limits.left, limits.right);
  for (int* y : {&m_rect.top, &m_rect.bottom}) *y = std::clamp(*y, limits.top, limits.bottom);
}

// --- Settings

CPNGEditStatic::CPNGEditStatic() {
  CMyTracker::SetResizeCursor(8070, 8069, 8066, 8067, 8068);
}

void CPNGEditStatic::SetPicture(const SharedPixels& picture) {
  picture_ = picture ? std::make_unique<Gdiplus::Bitmap>(picture) : nullptr;
  // The old frame belongs to another picture, so it is off until IsElongateAvailabe computes a new
  // one.
  elongate_ = false;
  InitialScrollBar();
}

void CPNGEditStatic::SetMultChange(int zoom) {
  // Must be read before the zoom changes, as it divides the frame by the old zoom. A frame of
  // 23..46 at zoom 7 covers pixels 3..6 and becomes 24..48 at zoom 8; the fraction from small
  // steps is dropped.
  const CRect area = GetElongateRect();
  zoom_ = std::clamp(zoom, 1, kLargestZoom);
  frame_ = {area.left * zoom_, area.top * zoom_, area.right * zoom_, area.bottom * zoom_};
  InitialScrollBar();
}

void CPNGEditStatic::SetHorizViewStatus(bool show) {
  showColumns_ = show;
  InvalidateDrawRect();
}

void CPNGEditStatic::SetVertViewStatus(bool show) {
  showRows_ = show;
  InvalidateDrawRect();
}

// --- Coordinates

CSize CPNGEditStatic::GetPictureSize() const {
  if (!picture_) return {};
  return {static_cast<int>(picture_->GetWidth()), static_cast<int>(picture_->GetHeight())};
}

CSize CPNGEditStatic::GetContentSize() const {
  const CSize size = GetPictureSize();
  return picture_ ? CSize(size.cx * zoom_ + 2 * kMargin, size.cy * zoom_ + 2 * kMargin) : CSize();
}

CRect CPNGEditStatic::GetPicturePlace() const {
  const CSize area = GetEnableEditRect().Size(), content = GetContentSize(), scroll = GetScroll();
  // Centres content that is smaller than the pane; larger content starts at the margin and is
  // moved by the scroll position. Ten pixels at zoom 7 need 110 with margins, so in a pane of 400
  // they start at 145 + 20 = 165.
  const CPoint corner(std::max(area.cx - content.cx, 0) / 2 + kMargin - scroll.cx,
                      std::max(area.cy - content.cy, 0) / 2 + kMargin - scroll.cy);
  return {corner, CSize(content.cx - 2 * kMargin, content.cy - 2 * kMargin)};
}

// Built anew for each use, because the place of the picture depends on the current scroll position
// and zoom.
CElongateTracker CPNGEditStatic::GetTracker() const {
  CElongateTracker tracker;
  tracker.limits = GetPicturePlace();
  tracker.m_rect = frame_ + tracker.limits.TopLeft();
  return tracker;
}

// --- The area that stretches

CRect CPNGEditStatic::GetElongateRect() const {
  const CSize size = GetPictureSize();
  if (!elongate_) return {CPoint(), size};
  // Keeps at least one column and row inside the picture. A frame of 80..86 at zoom 8 gives 10 and
  // 10, and the right edge becomes 11. One squeezed to 240..240 in 30 pixels gives 29..30.
  const int left = std::min(frame_.left / zoom_, size.cx - 1), top = std::min(frame_.top / zoom_, size.cy - 1);
  return {left, top, std::max(frame_.right / zoom_, left + 1), std::max(frame_.bottom / zoom_, top + 1)};
}

void CPNGEditStatic::IsElongateAvailabe(bool on) {
  elongate_ = on && picture_;
  const CSize size = GetPictureSize();
  const int width = size.cx * zoom_, height = size.cy * zoom_;
  frame_ = {width / 3, height / 3, 2 * width / 3, 2 * height / 3};
  UpdateStatic();
}

void CPNGEditStatic::UpdateStatic() {
  InvalidateDrawRect();
  if (preview_) preview_->UpdatePreview();
}

void CPNGEditStatic::Nudge(UINT arrow, bool resize) {
  if (!elongate_) return;
  const bool horizontal = arrow == VK_LEFT || arrow == VK_RIGHT, on = arrow == VK_RIGHT || arrow == VK_DOWN;
  if (!horizontal && arrow != VK_UP && arrow != VK_DOWN) return;
  const CSize size = GetPictureSize();
  int &first = horizontal ? frame_.left : frame_.top, &last = horizontal ? frame_.right : frame_.bottom;
  // Going right or down stops when the far edge reaches the end of the picture. Shrinking stops at
  // the size of one picture pixel, and moving back stops at 0.
  if (on ? last >= (horizontal ? size.cx : size.cy) * zoom_ : resize ? last - first <= zoom_ : first <= 0) return;
  const int step = on ? 1 : -1;
  last += step;
  if (!resize) first += step;
  UpdateStatic();
}

void CPNGEditStatic::OnLButtonDown(UINT flags, CPoint point) {
  CScrollPane::OnLButtonDown(flags, point);
  // An enlarged picture can extend beyond the drawing area, so points outside that area must not
  // grab the frame.
  if (!elongate_ || !GetEnableEditRect().PtInRect(point)) return;
  CElongateTracker tracker = GetTracker();
  // A cancelled drag leaves here before frame_ is touched, so the old frame stays.
  if (tracker.HitTest(point) == CMyTracker::hitNothing || !tracker.Track(this, point, TRUE)) return;
  // Puts the edges in order if one was dragged across the other, then turns window coordinates
  // back into distances from the corner of the picture.
  tracker.GetTrueRect(frame_);
  frame_.OffsetRect(-tracker.limits.left, -tracker.limits.top);
  UpdateStatic();
}

BOOL CPNGEditStatic::OnSetCursor(CWnd* under, UINT hit, UINT message) {
  if (elongate_ && under == this && GetTracker().SetCursor(this, hit)) return TRUE;
  return CScrollPane::OnSetCursor(under, hit, message);
}

// --- Drawing

void CPNGEditStatic::DrawContent(CDC* dc) const {
  const CRect place = GetPicturePlace();
  Gdiplus::Graphics graphics(*dc);
  DrawPicture(graphics, place);
  if (!elongate_) return;
  const CRect frame = frame_ + place.TopLeft();
  const Gdiplus::SolidBrush rows(0x8080FF80), columns(0x80FF80FF);
  if (showRows_) graphics.FillRectangle(&rows, place.left, frame.top, place.Width(), frame.Height());
  if (showColumns_) graphics.FillRectangle(&columns, frame.left, place.top, frame.Width(), place.Height());
  // Comes last so that the half-transparent bands do not cover the frame.
  GetTracker().Draw(dc);
}

// Draws only the visible pixels, or each scrolling step would take seconds. Draws whole pixels, or their blocks would
// shift while scrolling.
void CPNGEditStatic::DrawPicture(Gdiplus::Graphics& graphics, const CRect& place) const {
  CRect seen = GetEnableEditRect() & place;
  if (seen.IsRectEmpty()) return;
  seen.OffsetRect(-place.left, -place.top);
  const int left = seen.left / zoom_, top = seen.top / zoom_;
  // The start is rounded down and the end up. At zoom 8 a visible part of 13..30 takes pixels 1 to
  // 3, drawn at 8..32.
  const int width = (seen.right + zoom_ - 1) / zoom_ - left, height = (seen.bottom + zoom_ - 1) / zoom_ - top;
  graphics.SetInterpolationMode(Gdiplus::InterpolationModeNearestNeighbor);
  graphics.DrawImage(picture_.get(),
                     Gdiplus::Rect{place.left + left * zoom_, place.top + top * zoom_, width * zoom_, height * zoom_},
                     left, top, width, height);
}

}  // namespace controls
