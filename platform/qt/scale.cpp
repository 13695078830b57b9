/*
 * Converts lengths, points and areas between the suite's pixels and the desktop's with one scale
 * that all windows share.
 */
#include "platform/qt/scale.h"

#include <cmath>
#include <vector>

namespace {
double scale = 1;

int Shrink(int length) {
  return static_cast<int>(std::lround(length / scale));
}
}  // namespace

double DesktopScale() {
  return scale;
}

void SetDesktopScale(double wanted) {
  scale = wanted;
}

// Halves are rounded down; otherwise the scaled picture would cover only half of the window's last desktop pixel.
int ToDesktop(int length) {
  // At 1.5, a length of 5 gives 7.5 and becomes 7.
  return static_cast<int>(std::ceil(length * scale - 0.5));
}

QRect ToDesktop(const QRect& rect) {
  // Both edges are scaled, not the size, so neighbours share an edge: at 1.5, two one-pixel
  // columns from 0 become 1 and 2 wide.
  const QPoint corner(ToDesktop(rect.left()), ToDesktop(rect.top()));
  const QPoint end(ToDesktop(rect.left() + rect.width()), ToDesktop(rect.top() + rect.height()));
  return {corner, QSize(end.x() - corner.x(), end.y() - corner.y())};
}

QRegion ToDesktop(const QRegion& region) {
  if (scale == 1) return region;
  QRegion scaled;
  for (const QRect& rect : region) scaled += ToDesktop(rect);
  return scaled;
}

CPoint FromDesktop(QPointF point) {
  // Casting alone would round -0.5 to pixel 0 instead of -1.
  return {static_cast<int>(std::floor(point.x() / scale)), static_cast<int>(std::floor(point.y() / scale))};
}

CRect FromDesktop(const QRect& rect) {
  return {CPoint(Shrink(rect.left()), Shrink(rect.top())), CSize(Shrink(rect.width()), Shrink(rect.height()))};
}
