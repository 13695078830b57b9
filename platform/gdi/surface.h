// Pixels that can be drawn on. The seam between device contexts, which draw, and windows and bitmaps, which own the
// pixels.
#pragma once

#include <cstdint>
#include <cstdlib>
#include <memory>
#include <mutex>
#include <utility>

#include "platform/base/geometry.h"

// 32-bit words 0xAARRGGBB, colours multiplied by alpha, top row first, rows without gaps. New ones are clear.
// Shared by its owner and every device context on it: a window that is resized takes a new surface, and a thread that
// still draws on the old one does no harm.
class Surface {
 public:
  Surface(int width, int height);
  Surface(const Surface& other);
  Surface& operator=(Surface other);
  virtual ~Surface() = default;

  int Width() const { return width_; }
  int Height() const { return height_; }
  uint32_t* Row(int y) { return words_.get() + static_cast<size_t>(y) * width_; }
  const uint32_t* Row(int y) const { return words_.get() + static_cast<size_t>(y) * width_; }

  // Held while pixels change or are shown: a thread may draw on a window, half of which nobody is to see.
  mutable std::mutex pixelLock;

  // Pixels of this area have changed. A window's surface asks to be shown again.
  virtual void Touched(const RECT& /*area*/) {}

  // What a person sees in `area`, for GetPixel and for copies out of this surface: its own pixels, and below clear ones
  // whatever lies under a window. `into` gets area's size.
  virtual void Read(const RECT& area, Surface& into) const;

 private:
  size_t Count() const { return static_cast<size_t>(width_) * height_; }
  struct Free {
    void operator()(uint32_t* words) const { std::free(words); }
  };
  int width_, height_;
  std::unique_ptr<uint32_t[], Free> words_;  // takes no memory until someone draws
};

// A device context on a surface. Its point 0, 0 lies at `origin`; nothing outside `clip` (in the surface's pixels)
// changes. Free it with DeleteDC.
HDC CreateSurfaceDC(std::shared_ptr<Surface> surface, POINT origin, HRGN clip);
