/*
 * Implements the rectangle operations as free functions and as members that call each other:
 * joining and cutting are worked out in the free functions, the tests for points and emptiness in
 * `CRect`. New edges are complete before the result is written, so the result may be one of the
 * operands.
 */
#include "platform/base/geometry.h"

#include <algorithm>
#include <ostream>

void CRect::NormalizeRect() {
  if (left > right) std::swap(left, right);
  if (top > bottom) std::swap(top, bottom);
}
BOOL CRect::IntersectRect(const RECT* a, const RECT* b) {
  // Without `::` the name would find this member, which takes only two rectangles.
  return ::IntersectRect(this, a, b);
}
BOOL CRect::UnionRect(const RECT* a, const RECT* b) {
  return ::UnionRect(this, a, b);
}

BOOL PtInRect(const RECT* rect, POINT point) {
  return CRect(*rect).PtInRect(point);
}

BOOL IntersectRect(RECT* result, const RECT* a, const RECT* b) {
  // Rectangles that lie apart give crossed edges: 0 to 10 and 20 to 30 give left 20 and right 10.
  // That counts as empty, and the result becomes all zeros.
  const RECT common = {std::max(a->left, b->left), std::max(a->top, b->top), std::min(a->right, b->right),
                       std::min(a->bottom, b->bottom)};
  *result = IsRectEmpty(a) || IsRectEmpty(b) || IsRectEmpty(&common) ? RECT{} : common;
  return !IsRectEmpty(result);
}

BOOL UnionRect(RECT* result, const RECT* a, const RECT* b) {
  // An empty rectangle must not stretch the union to its position. Two empty ones give all zeros.
  if (IsRectEmpty(a) || IsRectEmpty(b)) {
    *result = !IsRectEmpty(a) ? *a : !IsRectEmpty(b) ? *b : RECT{};
  } else {
    *result = {std::min(a->left, b->left), std::min(a->top, b->top), std::max(a->right, b->right),
               std::max(a->bottom, b->bottom)};
  }
  return !IsRectEmpty(result);
}

BOOL OffsetRect(RECT* rect, int dx, int dy) {
  *rect = {rect->left + dx, rect->top + dy, rect->right + dx, rect->bottom + dy};
  return TRUE;
}
BOOL IsRectEmpty(const RECT* rect) {
  return CRect(*rect).IsRectEmpty();
}

void PrintTo(const CPoint& point, std::ostream* out) {
  *out << '(' << point.x << ", " << point.y << ')';
}
void PrintTo(const CSize& size, std::ostream* out) {
  *out << size.cx << " x " << size.cy;
}
void PrintTo(const CRect& rect, std::ostream* out) {
  *out << '(' << rect.left << ", " << rect.top << ", " << rect.right << ", " << rect.bottom << ')';
}
