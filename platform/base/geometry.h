// Points, sizes and rectangles. Right and bottom edges lie outside a rectangle.
#pragma once

#include <iosfwd>

#include "platform/base/types.h"

// Plain structs hold the numbers; `CPoint`, `CSize` and `CRect` derive from them and add
// constructors and arithmetic but no data, so values pass between both kinds unchanged. A `CRect`
// also converts to a pointer to itself, which the free functions take. Nothing keeps edges in
// order: a rectangle whose right edge is not beyond its left, or bottom not beyond its top, is
// allowed and counts as empty. `NormalizeRect` puts crossed edges right.
struct POINT {
  LONG x = 0, y = 0;
  bool operator==(const POINT&) const = default;
};

struct SIZE {
  LONG cx = 0, cy = 0;
  bool operator==(const SIZE&) const = default;
};

struct RECT {
  LONG left = 0, top = 0, right = 0, bottom = 0;
  bool operator==(const RECT&) const = default;
};

struct CSize : SIZE {
  CSize() = default;
  CSize(SIZE size) : SIZE(size) {}
  CSize(int width, int height) : SIZE{width, height} {}
};

struct CPoint : POINT {
  CPoint() = default;
  CPoint(POINT point) : POINT(point) {}
  CPoint(int x, int y) : POINT{x, y} {}
  // Reads x from the low and y from the high 16 bits, each with its sign: 0xFFFD gives -3, not
  // 65533.
  explicit CPoint(LPARAM packed) : POINT{static_cast<int16_t>(LOWORD(packed)), static_cast<int16_t>(HIWORD(packed))} {}

  void Offset(int dx, int dy) { x += dx, y += dy; }
  void Offset(POINT by) { Offset(by.x, by.y); }
  void SetPoint(int newX, int newY) { x = newX, y = newY; }
  friend CPoint operator+(CPoint a, POINT b) { return {a.x + b.x, a.y + b.y}; }
  friend CPoint operator+(CPoint a, SIZE b) { return {a.x + b.cx, a.y + b.cy}; }
  // The distance between two points is a size; taking a size from a point gives a point again.
  friend CSize operator-(CPoint a, CPoint b) { return {a.x - b.x, a.y - b.y}; }
  friend CPoint operator-(CPoint a, SIZE b) { return {a.x - b.cx, a.y - b.cy}; }
};

struct CRect : RECT {
  CRect() = default;
  CRect(RECT rect) : RECT(rect) {}
  CRect(int left, int top, int right, int bottom) : RECT{left, top, right, bottom} {}
  // The right and bottom edges are the first outside: x 10 with width 5 gives right 15.
  CRect(POINT topLeft, SIZE size) : RECT{topLeft.x, topLeft.y, topLeft.x + size.cx, topLeft.y + size.cy} {}
  CRect(POINT topLeft, POINT bottomRight) : RECT{topLeft.x, topLeft.y, bottomRight.x, bottomRight.y} {}

  // Negative when the edges are crossed, as is `Height`.
  int Width() const { return right - left; }
  int Height() const { return bottom - top; }
  CSize Size() const { return {Width(), Height()}; }
  CPoint TopLeft() const { return {left, top}; }
  CPoint BottomRight() const { return {right, bottom}; }
  // Division rounds towards zero, so edges 0 and 5 give 2, but -5 and 0 give -2.
  CPoint CenterPoint() const { return {(left + right) / 2, (top + bottom) / 2}; }

  bool IsRectEmpty() const { return right <= left || bottom <= top; }
  bool PtInRect(POINT point) const { return point.x >= left && point.x < right && point.y >= top && point.y < bottom; }

  void SetRect(int l, int t, int r, int b) { left = l, top = t, right = r, bottom = b; }
  void OffsetRect(int dx, int dy) { left += dx, right += dx, top += dy, bottom += dy; }
  void OffsetRect(POINT by) { OffsetRect(by.x, by.y); }
  // Shifts all edges by the same distance, so the size stays.
  void MoveToXY(int x, int y) { OffsetRect(x - left, y - top); }
  void InflateRect(int dx, int dy) { left -= dx, right += dx, top -= dy, bottom += dy; }
  void InflateRect(int l, int t, int r, int b) { left -= l, top -= t, right += r, bottom += b; }
  // Does not stop at zero: 6 off both sides of a width of 10 leaves a width of -2, which counts as
  // empty.
  void DeflateRect(int dx, int dy) { InflateRect(-dx, -dy); }
  void DeflateRect(int l, int t, int r, int b) { InflateRect(-l, -t, -r, -b); }
  void NormalizeRect();  // swaps edges, so that left <= right and top <= bottom

  // FALSE if the result has no area; it is then empty.
  BOOL IntersectRect(const RECT* a, const RECT* b);
  BOOL UnionRect(const RECT* a, const RECT* b);  // an empty rectangle does not count

  // Allows `rect` in place of `&rect` in calls. The pointer is good only as long as the rectangle
  // exists.
  operator RECT*() { return this; }
  operator const RECT*() const { return this; }
  friend CRect operator+(CRect r, POINT by) { return r.OffsetRect(by), r; }
  friend CRect operator&(const CRect& a, const CRect& b) {
    CRect r;
    // The comma drops the BOOL and returns the rectangle, all zeros if nothing is shared.
    return r.IntersectRect(&a, &b), r;
  }
  friend CRect operator|(const CRect& a, const CRect& b) {
    CRect r;
    return r.UnionRect(&a, &b), r;
  }
};

BOOL PtInRect(const RECT* rect, POINT point);
BOOL IntersectRect(RECT* result, const RECT* a, const RECT* b);
BOOL UnionRect(RECT* result, const RECT* a, const RECT* b);
BOOL OffsetRect(RECT* rect, int dx, int dy);
BOOL IsRectEmpty(const RECT* rect);

// For the messages of failed tests.
void PrintTo(const CPoint& point, std::ostream* out);
void PrintTo(const CSize& size, std::ostream* out);
void PrintTo(const CRect& rect, std::ostream* out);
