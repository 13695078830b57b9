/*
 * Allocates, copies and reads pixels. Copying and `Read` both build on the first constructor,
 * whose zeroed words are transparent.
 */
#include "platform/gdi/surface.h"

#include <algorithm>
#include <new>

Surface::Surface(int width, int height) : width_(std::max(width, 0)), height_(std::max(height, 0)) {
  // At least one word is requested, so that null means failure even for a surface without pixels.
  words_.reset(static_cast<uint32_t*>(std::calloc(std::max<size_t>(Count(), 1), sizeof(uint32_t))));
  if (!words_) throw std::bad_alloc();
}

Surface::Surface(const Surface& other) : Surface(other.width_, other.height_) {
  std::copy_n(other.words_.get(), Count(), words_.get());
}

Surface& Surface::operator=(Surface other) {
  std::swap(width_, other.width_);
  std::swap(height_, other.height_);
  std::swap(words_, other.words_);
  return *this;
}

void Surface::Read(const RECT& area, Surface& into) const {
  into = Surface(area.right - area.left, area.bottom - area.top);
  // Only this part is copied; the rest of `into` stays transparent. If `area` begins at column -2,
  // copying starts at column 2 of `into`.
  const CRect inside = CRect(area) & CRect(0, 0, width_, height_);
  for (int y = inside.top; y < inside.bottom; ++y)
    std::copy_n(Row(y) + inside.left, inside.Width(), into.Row(y - area.top) + inside.left - area.left);
}
