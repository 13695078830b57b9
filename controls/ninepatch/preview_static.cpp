/*
 * Draws the picture three times, stretched down, across and both ways, with optional shading of
 * the stretching bands and the text area. SetList copies the area from the canvas into the cuts of
 * the nine-patch, so UpdatePreview has to run after the canvas has changed its frame. GetViews
 * lays the views out without scrolling, and DrawContent shifts them by the scroll position.
 */
#include "controls/ninepatch/preview_static.h"

#include <algorithm>

#include "controls/base/caption.h"
#include "controls/ninepatch/png_edit_static.h"
#include "platform/picture/gdiplus.h"

namespace controls {

namespace {

constexpr int kBeside = 8, kAbove = 24, kBetween = 48;

// The longest label that fits, at 16 pixels for each character.
const wchar_t* LabelFor(int width) {
  static constexpr const wchar_t* labels[] = {L"",         L"字",       L"文字",         L"文字",
                                              L"文字区域", L"文字区域", L"文字显示区域", L"文字显示区域"};
  // A width of 50 has room for three characters and gets the label of two, because there is none
  // of three. From 128 on the longest one is used.
  const auto characters = static_cast<size_t>(width / 16);
  return characters < std::size(labels) ? labels[characters] : L"文字内容显示区域";
}

void Shade(CDC* dc, const CRect& area, Gdiplus::ARGB colour) {
  const Gdiplus::SolidBrush brush(colour);
  Gdiplus::Graphics(*dc).FillRectangle(&brush, area.left, area.top, area.Width(), area.Height());
}

}  // namespace

void CPreviewStatic::SetPicture(const SharedPixels& picture, const CRect& textArea) {
  CImage whole;
  if (picture) whole.Load(picture);
  patch_ = picture ? NinePatch(whole) : NinePatch();
  textArea_ = textArea;
  SetList();
  InitialScrollBar();
}

void CPreviewStatic::SetList() {
  if (!canvas_ || patch_.IsNull()) return;
  elongate_ = canvas_->GetElongateRect();
  // The cuts make three bands, and the middle one stretches. For an area of 10..20 in a picture 30
  // wide they are 0, 10, 20, 30.
  patch_.marks.columns = {0, elongate_.left, elongate_.right, patch_.content.right};
  patch_.marks.rows = {0, elongate_.top, elongate_.bottom, patch_.content.bottom};
}

void CPreviewStatic::UpdatePreview() {
  SetList();
  InvalidateDrawRect();
}

void CPreviewStatic::GetPreviewMult(int multiple) {
  multiple_ = multiple;
  // Another multiple changes the size of the content, so the scroll bars are set up again.
  InitialScrollBar();
}

void CPreviewStatic::SetWordViewStatus(bool show) {
  showTextArea_ = show;
  InvalidateDrawRect();
}

void CPreviewStatic::SetHorizPreviewStatus(bool show) {
  showColumns_ = show;
  InvalidateDrawRect();
}

void CPreviewStatic::SetVertPreviewStatus(bool show) {
  showRows_ = show;
  InvalidateDrawRect();
}

// --- Layout

CSize CPreviewStatic::GetContentSize() const {
  if (patch_.IsNull()) return {};
  const int width = patch_.content.Width(), height = patch_.content.Height();
  // Two views have the stretched height and one the original, with a gap above, two between and
  // one below. A picture of 30 x 20 at double size needs 76 x 244.
  return {multiple_ * width + 2 * kBeside, (2 * multiple_ + 1) * height + 2 * (kAbove + kBetween)};
}

std::array<CPreviewStatic::View, 3> CPreviewStatic::GetViews() const {
  const int width = patch_.content.Width(), height = patch_.content.Height();
  int top = kAbove;
  // Each call places one view below the previous one by moving `top` on, so the order of the calls
  // is the order on the screen.
  const auto next = [&](bool across, bool down) {
    const CSize size(across ? multiple_ * width : width, down ? multiple_ * height : height);
    const CPoint corner(std::max((GetEnableEditRect().Width() - size.cx) / 2, kBeside), top);
    top += size.cy + kBetween;
    return View{CRect(corner, size), across, down};
  };
  const View down = next(false, true), across = next(true, false);
  return {down, across, next(true, true)};
}

// The distances to the four edges stay as they are in the picture, and the area takes up the
// growth. Columns 10..20 of 30 become 10..50 in a place 60 wide.
CRect CPreviewStatic::Stretched(const CRect& area, const CRect& place) const {
  return {place.left + area.left, place.top + area.top, place.right - (patch_.content.right - area.right),
          place.bottom - (patch_.content.bottom - area.bottom)};
}

// --- Drawing

void CPreviewStatic::DrawContent(CDC* dc) const {
  const CSize scroll = GetScroll();
  for (const View& view : GetViews()) {
    CRect place = view.place;
    place.OffsetRect(-scroll.cx, -scroll.cy);
    // Works on a copy, as the views that grow in one direction replace the cuts of the other with
    // a single undivided band.
    NinePatch patch = patch_;
    if (!view.across) patch.marks.columns = {0, patch.content.right};
    if (!view.down) patch.marks.rows = {0, patch.content.bottom};
    patch.Draw(*dc, place);
    DrawElongatePreviewArea(dc, view, place);
    if (showTextArea_ && !textArea_.IsRectEmpty()) DrawWordViewArea(dc, view, place);
  }
}

void CPreviewStatic::DrawElongatePreviewArea(CDC* dc, const View& view, const CRect& place) const {
  const CRect area = Stretched(elongate_, place);
  // Rows are shaded just where the view grows down, and columns where it grows across.
  if (showRows_ && view.down) Shade(dc, CRect(place.left, area.top, place.right, area.bottom), 0x8080FF80);
  if (showColumns_ && view.across) Shade(dc, CRect(area.left, place.top, area.right, place.bottom), 0x80FF80FF);
}

void CPreviewStatic::DrawWordViewArea(CDC* dc, const View& view, const CRect& place) const {
  const CRect area = Stretched(textArea_, place);
  Shade(dc, area, 0x808080FF);
  // The shading appears in all three views, but the label just in the one that grows both ways,
  // and if the area is high enough for a line.
  if (!view.across || !view.down || area.Height() < 16) return;
  DrawCaption(dc, LabelFor(area.Width()), GetSharedFont(18), RGB(0, 128, 0), area, kCentred | DT_NOPREFIX);
}

}  // namespace controls
