/*
 * Computes with sets of pixels held as rectangles plus their bounding box, with exclusive right
 * and bottom edges. Combining goes through QRegion and back, apart from the intersection of single
 * rectangles. Rounded and polygon shapes are built by AddRow from top to bottom and left to right,
 * then JoinRows merges equal rows.
 */
#include "platform/gdi/shape.h"

#include <QRegion>
#include <algorithm>
#include <cmath>

namespace gdi {
namespace {
QRegion ToQt(const Shape& shape) {
  std::vector<QRect> rects;
  rects.reserve(shape.Rects().size());
  for (const RECT& r : shape.Rects()) rects.emplace_back(r.left, r.top, r.right - r.left, r.bottom - r.top);
  QRegion region;
  // Qt takes the rectangles as they are, so they must not overlap and must be sorted by top, then
  // left.
  region.setRects(rects.data(), static_cast<int>(rects.size()));
  return region;
}
}  // namespace

Shape FromQt(const QRegion& region) {
  Shape shape;
  shape.rects_.reserve(static_cast<size_t>(region.rectCount()));
  // Qt's right() and bottom() name the last pixel: x 2 and width 3 give 4, which becomes the
  // exclusive edge 5.
  for (const QRect& r : region) shape.rects_.push_back({r.left(), r.top(), r.right() + 1, r.bottom() + 1});
  const QRect box = region.boundingRect();
  if (!shape.IsEmpty()) shape.box_ = {box.left(), box.top(), box.right() + 1, box.bottom() + 1};
  return shape;
}

Shape operator&(const Shape& a, const Shape& b) {
  // A shape of at most one rectangle equals its box, so the boxes are enough.
  if (a.rects_.size() <= 1 && b.rects_.size() <= 1) return Shape(CRect(a.box_) & CRect(b.box_));
  return FromQt(ToQt(a) & ToQt(b));
}
Shape operator|(const Shape& a, const Shape& b) {
  return FromQt(ToQt(a) | ToQt(b));
}
Shape operator^(const Shape& a, const Shape& b) {
  return FromQt(ToQt(a) ^ ToQt(b));
}
Shape operator-(const Shape& a, const Shape& b) {
  return FromQt(ToQt(a) - ToQt(b));
}

Shape::Shape(const RECT& rect) {
  if (CRect(rect).IsRectEmpty()) return;
  rects_ = {rect};
  box_ = rect;
}

Shape Shape::Rounded(const RECT& rect, int cornerWidth, int cornerHeight) {
  const CRect r = rect;
  if (r.IsRectEmpty()) return {};
  // The corner sizes are full widths of the ellipse; a and b are its half axes, limited to what
  // fits.
  const double a = std::min(std::abs(cornerWidth), r.Width()) / 2.0;
  const double b = std::min(std::abs(cornerHeight), r.Height()) / 2.0;
  if (a < 1 || b < 1) return Shape(rect);

  Shape shape;
  for (int y = r.top; y < r.bottom; ++y) {
    // Measured to the middle of the row. With a and b at 2, the first row has up = 0.75 and inset
    // 1, the second up = 0.25 and inset 0.
    const double fromEdge = std::min(y - r.top, r.bottom - 1 - y) + 0.5;
    const double up = std::max(0.0, b - fromEdge) / b;
    const int inset = static_cast<int>(std::lround(a - a * std::sqrt(1 - up * up)));
    shape.AddRow(y, r.left + inset, r.right - inset);
  }
  shape.JoinRows();
  return shape;
}

Shape Shape::Polygon(const POINT* points, int count, bool winding) {
  if (count < 3) return {};
  const auto [low, high] = std::minmax_element(points, points + count, [](POINT a, POINT b) { return a.y < b.y; });

  struct Crossing {
    int x, turn;
    bool operator<(const Crossing& other) const { return x < other.x; }
  };
  Shape shape;
  std::vector<Crossing> crossings;
  for (int y = low->y; y < high->y; ++y) {
    crossings.clear();
    for (int i = 0; i < count; ++i) {
      POINT a = points[i], b = points[(i + 1) % count];
      // Taken before the swap, which loses the direction.
      const int turn = a.y < b.y ? 1 : -1;
      if (turn < 0) std::swap(a, b);
      // The lower end is left out, so a corner where the outline runs on downwards counts once.
      // Horizontal edges drop out too, before they could divide by zero.
      if (y < a.y || y >= b.y) continue;
      const double x = a.x + static_cast<double>(y - a.y) * (b.x - a.x) / (b.y - a.y);
      // Rounded up: a crossing at 1.5 makes column 2 the first one inside, or the exclusive end.
      crossings.push_back({static_cast<int>(std::ceil(x)), turn});
    }
    std::sort(crossings.begin(), crossings.end());
    int depth = 0;
    for (size_t i = 0; i + 1 < crossings.size(); ++i) {
      // Two nested squares drawn the same way give depths 1, 2, 1, and winding fills all of it.
      // Without winding the depths are 1, 2, 3, and the middle stays open.
      depth += winding ? crossings[i].turn : 1;
      if (winding ? depth != 0 : depth % 2 != 0) shape.AddRow(y, crossings[i].x, crossings[i + 1].x);
    }
  }
  shape.JoinRows();
  return shape;
}

bool Shape::Contains(POINT point) const {
  return CRect(box_).PtInRect(point) &&
         std::any_of(rects_.begin(), rects_.end(), [&](const RECT& r) { return CRect(r).PtInRect(point); });
}

void Shape::Offset(int dx, int dy) {
  for (RECT& rect : rects_) OffsetRect(&rect, dx, dy);
  if (!IsEmpty()) OffsetRect(&box_, dx, dy);
}

void Shape::AddRow(int y, int left, int right) {
  if (right <= left) return;
  // Spans that touch or overlap in a row grow together: 0 to 4, then 4 to 9, leave one rectangle
  // from 0 to 9.
  if (!IsEmpty() && rects_.back().top == y && rects_.back().right >= left) {
    rects_.back().right = std::max(rects_.back().right, right);
  } else {
    rects_.push_back({left, y, right, y + 1});
  }
  box_ = CRect(box_) | CRect(rects_.back());
}

// Joins rows that are alike to one band of taller rectangles.
void Shape::JoinRows() {
  std::vector<RECT> rows;
  rows.swap(rects_);
  size_t above = 0;  // where the band above begins in rects_
  for (size_t i = 0, next; i < rows.size(); i = next) {
    for (next = i; next < rows.size() && rows[next].top == rows[i].top;) ++next;
    // Rows join the band above if they follow it directly and have the same left and right edges
    // throughout.
    const bool alike = rects_.size() - above == next - i && !rects_.empty() && rects_[above].bottom == rows[i].top &&
                       std::equal(rows.begin() + i, rows.begin() + next, rects_.begin() + above,
                                  [](const RECT& a, const RECT& b) { return a.left == b.left && a.right == b.right; });
    if (alike) {
      // Three rows from 0 to 5 thus end as one rectangle three high.
      for (size_t k = above; k < rects_.size(); ++k) rects_[k].bottom = rows[i].bottom;
    } else {
      above = rects_.size();
      rects_.insert(rects_.end(), rows.begin() + i, rows.begin() + next);
    }
  }
}

}  // namespace gdi
