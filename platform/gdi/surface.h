// Pixels that can be drawn on. Device contexts draw on them, windows and bitmaps own them.
#pragma once

#include <cstdint>
#include <cstdlib>
#include <memory>
#include <mutex>
#include <utility>

#include "platform/base/geometry.h"

// 32-bit words 0xAARRGGBB, colours multiplied by alpha, top row first, rows without gaps. A new surface is transparent.
// It is shared by its owner and every device context on it: a resized window gets a new surface, and a thread may still
// safely draw on the old one.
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

  // Held by each drawing operation, and while pixels are shown, since another thread may draw on them.
  mutable std::mutex pixelLock;

  // Called when pixels of this area have changed. The surface of a window is then shown again.
  virtual void OnChanged(const RECT& /*area*/) {}

  // Copies what is visible in `area` to `into`, which gets its size. Where a window is transparent, that is its parent.
  virtual void Read(const RECT& area, Surface& into) const;

 private:
  size_t Count() const { return static_cast<size_t>(width_) * height_; }
  struct Free {
    void operator()(uint32_t* words) const { std::free(words); }
  };
  int width_, height_;
  std::unique_ptr<uint32_t[], Free> words_;  // from calloc, so that it takes no memory until something is drawn
};

// A device context on a surface, to be deleted with DeleteDC. Its point 0, 0 lies at `origin`; it changes nothing
// outside `clip` (in the surface's pixels).
HDC CreateSurfaceDC(std::shared_ptr<Surface> surface, POINT origin, HRGN clip);
