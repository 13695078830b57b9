// Frames that are drawn by inverting pixels, and removed by a second call: while dragging, and around the focus.
#include "platform/gdi/context.h"

using namespace gdi;

namespace {
HBRUSH EveryOtherPixel() {
  // Made by the first call and kept, so callers must not delete it. White on the diagonal inverts
  // those pixels completely.
  static const HBRUSH brush = [] {
    auto squares = std::make_shared<Surface>(2, 2);
    squares->Row(0)[0] = squares->Row(1)[1] = 0xFFFFFFFF;
    return static_cast<HBRUSH>(AddTool(Brush{Brush::kPattern, 0, std::move(squares)}));
  }();
  return brush;
}
}  // namespace

void gdi::InvertFrame(HDC dc, const RECT& rect, SIZE size, HBRUSH brush) {
  const CRect outside = rect;
  if (outside.IsRectEmpty()) return;
  CRect inside = outside;
  inside.DeflateRect(size.cx, size.cy);
  // If the frame leaves no room inside, an empty rectangle at the bottom right corner makes the
  // first band cover everything and the other three empty.
  if (inside.IsRectEmpty()) inside = CRect(outside.BottomRight(), CSize());
  // The bands must not overlap: a pixel inverted twice would look untouched.
  const CRect bands[] = {
      {outside.left, outside.top, outside.right, inside.top},
      {outside.left, inside.top, inside.left, inside.bottom},
      {inside.right, inside.top, outside.right, inside.bottom},
      {outside.left, inside.bottom, outside.right, outside.bottom},
  };
  const HGDIOBJ former = SelectObject(dc, brush ? brush : EveryOtherPixel());
  for (const CRect& band : bands) PatBlt(dc, band.left, band.top, band.Width(), band.Height(), PATINVERT);
  SelectObject(dc, former);
}
