/*
 * Implements the region functions on shapes kept in the tool table: a handle is looked up, its
 * shape is read or replaced, and the result tells how complex the new shape is. An unknown handle
 * gives ERROR_REGION or an empty shape.
 */
#include "platform/gdi/region.h"

#include "platform/gdi/tools.h"

using namespace gdi;

namespace {
HRGN Add(Shape shape) {
  return static_cast<HRGN>(AddTool(std::move(shape)));
}

int KindOf(const Shape& shape) {
  return shape.IsEmpty() ? NULLREGION : shape.Rects().size() == 1 ? SIMPLEREGION : COMPLEXREGION;
}
}  // namespace

Shape gdi::GetRegionShape(HRGN region) {
  const auto shape = Find<Shape>(region);
  return shape ? *shape : Shape();
}

int gdi::SetRegionShape(HRGN region, const Shape& shape) {
  const auto target = Find<Shape>(region);
  if (!target) return ERROR_REGION;
  *target = shape;
  return KindOf(shape);
}

HRGN CreateRectRgn(int left, int top, int right, int bottom) {
  return Add(Shape(CRect(left, top, right, bottom)));
}
HRGN CreateRectRgnIndirect(const RECT* rect) {
  return Add(Shape(*rect));
}
HRGN CreateRoundRectRgn(int left, int top, int right, int bottom, int widthOfCorner, int heightOfCorner) {
  // A right edge of 10 becomes 9, and since edges are exclusive, column 8 is the last one filled.
  return Add(Shape::Rounded(CRect(left, top, right - 1, bottom - 1), widthOfCorner, heightOfCorner));
}
HRGN CreatePolygonRgn(const POINT* points, int count, int fillMode) {
  return Add(Shape::Polygon(points, count, fillMode == WINDING));
}

int CombineRgn(HRGN target, HRGN a, HRGN b, int mode) {
  const auto result = Find<Shape>(target), first = Find<Shape>(a), second = Find<Shape>(b);
  // Checked before the target is written, so a failing call leaves it alone. RGN_COPY needs no
  // `b`.
  if (!result || !first || (mode != RGN_COPY && !second)) return ERROR_REGION;
  // The target may also be an operand, because the new shape is complete before it is assigned.
  switch (mode) {
    case RGN_AND:
      *result = *first & *second;
      break;
    case RGN_OR:
      *result = *first | *second;
      break;
    case RGN_XOR:
      *result = *first ^ *second;
      break;
    case RGN_DIFF:
      *result = *first - *second;
      break;
    case RGN_COPY:
      *result = Shape(*first);
      break;
    default:
      return ERROR_REGION;
  }
  return KindOf(*result);
}
