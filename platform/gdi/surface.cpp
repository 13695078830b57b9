#include "platform/gdi/surface.h"

#include <algorithm>

Surface::Surface(int width, int height)
    : width_(std::max(width, 0)), height_(std::max(height, 0)), words_(static_cast<size_t>(width_) * height_) {}

void Surface::Read(const RECT& area, Surface& into) const {
  into = Surface(area.right - area.left, area.bottom - area.top);
  const CRect inside = CRect(area) & CRect(0, 0, width_, height_);
  for (int y = inside.top; y < inside.bottom; ++y)
    std::copy_n(Row(y) + inside.left, inside.Width(), into.Row(y - area.top) + inside.left - area.left);
}
