// Pixels that can be drawn on. The seam between device contexts, which draw, and windows and bitmaps, which own the
// pixels.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "platform/base/geometry.h"

// 32-bit words 0xAARRGGBB, colours multiplied by alpha, top row first, rows without gaps. New ones are clear.
// Shared by its owner and every device context on it: a window that is resized takes a new surface, and a thread that
// still draws on the old one does no harm.
class Surface {
 public:
  Surface(int width, int height);
  virtual ~Surface() = default;

  int Width() const { return width_; }
  int Height() const { return height_; }
  uint32_t* Row(int y) { return words_.data() + static_cast<size_t>(y) * width_; }
  const uint32_t* Row(int y) const { return words_.data() + static_cast<size_t>(y) * width_; }

  // Pixels of this area have changed. A window's surface asks to be shown again.
  virtual void Touched(const RECT& /*area*/) {}

  // What a person sees in `area`, for GetPixel and for copies out of this surface: its own pixels, and below clear ones
  // whatever lies under a window. `into` gets area's size.
  virtual void Read(const RECT& area, Surface& into) const;

 private:
  int width_, height_;
  std::vector<uint32_t> words_;
};

// A device context on a surface. Its point 0, 0 lies at `origin`; nothing outside `clip` (in the surface's pixels)
// changes. Free it with DeleteDC.
HDC CreateSurfaceDC(std::shared_ptr<Surface> surface, POINT origin, HRGN clip);
std::shared_ptr<Surface> GetDCSurface(HDC dc);
