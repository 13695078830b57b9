// Figures that are filled: each is a rectangle or a shape, painted with a brush.
#include <algorithm>

#include "platform/gdi/context.h"

using namespace gdi;

namespace {
// The remainder in C++ takes the sign of `value`: −1 % 8 is −1, which becomes 7. Patterns thus
// continue evenly to the left of and above their origin. `size` must not be 0.
int Wrap(int value, int size) {
  const int rest = value % size;
  return rest < 0 ? rest + size : rest;
}

// `piece` must lie within the surface. Hollow brushes have to be sorted out before, as both Fill
// functions do; here they would paint their colour field.
void FillPiece(Context& context, const CRect& piece, const Brush& brush) {
  for (int y = piece.top; y < piece.bottom; ++y) {
    uint32_t* row = context.surface->Row(y);
    if (brush.kind == Brush::kSolid) {
      std::fill(row + piece.left, row + piece.right, ToWord(brush.colour));
    } else {
      for (int x = piece.left; x < piece.right; ++x) row[x] = BrushWord(context, brush, {x, y});
    }
  }
}

// A band of `width` pixels inside the edges of `rect`.
void Frame(Context& context, const CRect& rect, int width, const Brush& brush) {
  CRect inside = rect;
  inside.DeflateRect(width, width);
  // When the bands meet, as in a rectangle 2 pixels wide with a band of 1, all of it is frame.
  if (inside.IsRectEmpty()) return Fill(context, rect, brush);
  Fill(context, CRect(rect.left, rect.top, rect.right, inside.top), brush);
  Fill(context, CRect(rect.left, inside.top, inside.left, inside.bottom), brush);
  Fill(context, CRect(inside.right, inside.top, rect.right, inside.bottom), brush);
  Fill(context, CRect(rect.left, inside.bottom, rect.right, rect.bottom), brush);
}

}  // namespace

uint32_t gdi::BrushWord(const Context& context, const Brush& brush, POINT at) {
  if (brush.kind != Brush::kPattern) return ToWord(brush.colour);
  const Surface& pattern = *brush.pattern;
  // The pattern is anchored to the origin of the context, not to the figure, so adjoining fills
  // match. With an origin at 10 and a pattern 8 wide, column 9 takes pattern column 7.
  const POINT zero = context.origin;
  return pattern.Row(Wrap(at.y - zero.y, pattern.Height()))[Wrap(at.x - zero.x, pattern.Width())] | 0xFF000000u;
}

void gdi::Fill(Context& context, const RECT& rect, const Brush& brush) {
  if (brush.kind == Brush::kHollow) return;
  DrawClipped(context, rect, [&](const CRect& piece) { FillPiece(context, piece, brush); });
}

void gdi::Fill(Context& context, const Shape& shape, const Brush& brush) {
  if (brush.kind == Brush::kHollow) return;
  DrawClipped(context, shape.Box(), [&](const CRect& piece) {
    // The shape is walked again for each visible piece, and only the overlap is painted.
    for (const RECT& rect : shape.Rects())
      if (CRect part; part.IntersectRect(&rect, &piece)) FillPiece(context, part, brush);
  });
}

int FillRect(HDC dc, const RECT* rect, HBRUSH brush) {
  const auto context = FindContext(dc);
  const auto tool = Find<Brush>(brush);
  if (!context || !tool) return 0;
  Fill(*context, context->ToSurface(*rect), *tool);
  return 1;
}

int FrameRect(HDC dc, const RECT* rect, HBRUSH brush) {
  const auto context = FindContext(dc);
  const auto tool = Find<Brush>(brush);
  if (!context || !tool) return 0;
  const CRect frame = context->ToSurface(*rect);
  if (!frame.IsRectEmpty()) Frame(*context, frame, 1, *tool);
  return 1;
}

BOOL FrameRgn(HDC dc, HRGN region, HBRUSH brush, int width, int height) {
  const Shape whole = GetRegionShape(region);
  Shape inner = whole;
  // A pixel is inside if the pixels `width` to either side and `height` above and below also
  // belong to the region. For columns 0 to 9 and a width of 2, the moved copies leave 2 to 7, so
  // the frame is 0, 1, 8 and 9.
  for (const POINT by : {POINT{-width, 0}, POINT{width, 0}, POINT{0, -height}, POINT{0, height}}) {
    Shape moved = whole;
    moved.Offset(by.x, by.y);
    inner = inner & moved;
  }
  const Shape frame = whole - inner;
  for (const RECT& part : frame.Rects()) FillRect(dc, &part, brush);
  return !whole.IsEmpty();
}

BOOL RoundRect(HDC dc, int left, int top, int right, int bottom, int widthOfCorner, int heightOfCorner) {
  const auto context = FindContext(dc);
  if (!context) return FALSE;
  const CRect rect = context->ToSurface(CRect(left, top, right, bottom));
  if (rect.IsRectEmpty()) return TRUE;
  const Pen& pen = *context->now.pen.tool;
  // Without a pen, `inside` equals `rect` and the brush fills the whole figure.
  const int width = pen.style == PS_NULL ? 0 : pen.width;
  CRect inside = rect;
  inside.DeflateRect(width, width);
  const int cornerWidth = std::abs(widthOfCorner), cornerHeight = std::abs(heightOfCorner);
  const Shape outer = Shape::Rounded(rect, cornerWidth, cornerHeight);
  // The corner sizes span both sides of the curve, so they lose the pen twice: 10 becomes 8 with a
  // pen of 1.
  const Shape inner = Shape::Rounded(inside, cornerWidth - 2 * width, cornerHeight - 2 * width);
  Fill(*context, inner, *context->now.brush.tool);
  // The pen gets only what the inner shape leaves over, so it does not paint over the brush.
  if (width > 0) Fill(*context, outer - inner, Brush{Brush::kSolid, pen.colour});
  return TRUE;
}
