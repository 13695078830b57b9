// A set of pixels: what regions, clips and filled figures are made of.
#pragma once

#include <vector>

#include "platform/base/geometry.h"

class QRegion;

namespace gdi {

class Shape {
 public:
  Shape() = default;
  explicit Shape(const RECT& rect);
  static Shape Rounded(const RECT& rect, int cornerWidth, int cornerHeight);
  static Shape Polygon(const POINT* points, int count, bool winding = false);

  // In rows from top to bottom, each from left to right; none overlap.
  const std::vector<RECT>& Rects() const { return rects_; }
  const RECT& Box() const { return box_; }
  bool IsEmpty() const { return rects_.empty(); }
  bool Contains(POINT point) const;
  void Offset(int dx, int dy);

  friend Shape operator&(const Shape& a, const Shape& b);
  friend Shape operator|(const Shape& a, const Shape& b);
  friend Shape operator^(const Shape& a, const Shape& b);
  friend Shape operator-(const Shape& a, const Shape& b);
  bool operator==(const Shape& other) const { return rects_ == other.rects_; }

 private:
  void AddRow(int y, int left, int right);  // call it from top to bottom, and in each row from left to right
  void JoinRows();
  friend Shape FromQt(const QRegion& region);

  std::vector<RECT> rects_;
  RECT box_;
};

// The pixels of a region; none for a null handle.
Shape GetRegionShape(HRGN region);
int SetRegionShape(HRGN region, const Shape& shape);  // returns the region's kind

}  // namespace gdi
