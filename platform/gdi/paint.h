// Draws pictures on a device context, for the platform's own picture classes.
#pragma once

#include <cstdint>

#include "platform/base/geometry.h"

namespace gdi {

// Pixels that are owned elsewhere: words 0xAARRGGBB, top row first.
struct PixelView {
  const uint32_t* words = nullptr;
  int width = 0, height = 0;
  int stride = 0;  // words from one row to the next

  const uint32_t* Row(int y) const { return words + static_cast<ptrdiff_t>(y) * stride; }
};

enum class Alpha {
  kIgnored,        // the picture counts as opaque
  kPremultiplied,  // blended; where the target is transparent, it gets exactly these words
  kPlain,          // blended; colours are not yet multiplied by alpha
};

struct PaintStyle {
  Alpha alpha = Alpha::kPremultiplied;
  bool smooth = true;  // when sizes differ: average or interpolate, else take the nearest pixel
  BYTE opacity = 255;
};

// Draws `source` (a part of `pixels`) over `target`, in the context's coordinates and within its clip. What lies
// outside the picture is transparent, and no colour from outside `source` gets in. Rectangles that are empty, or have a
// negative size, draw nothing. False only for an unknown context or an empty picture.
bool PaintPixels(HDC dc, const RECT& target, const PixelView& pixels, const RECT& source, PaintStyle style = {});

}  // namespace gdi
