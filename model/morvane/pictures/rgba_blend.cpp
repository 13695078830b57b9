#include "model/morvane/pictures/rgba_blend.h"

#include <algorithm>

#include "platform/picture/image.h"
#include "platform/picture/scale.h"

namespace morvane {
namespace {

// Calculates two channels at a time: neither sum needs more than 16 bits.
uint32_t Blend(uint32_t word, uint32_t background) {
  const uint32_t alpha = word >> 24, rest = 255 - alpha;
  const uint32_t redBlue = (word & 0xFF00FF) * alpha + (background & 0xFF00FF) * rest;
  const uint32_t green = (word >> 8 & 0xFF) * alpha + (background >> 8 & 0xFF) * rest;
  return 0xFF000000 | (redBlue >> 8 & 0xFF00FF) | (green & 0xFF00);
}

}  // namespace

void DrawRgbaImage(HDC dc, const CRect& place, const Pixels& picture, CPoint from) {
  constexpr int kRows = 32;  // few enough for the processor's cache
  const CRect part = CRect(from, place.Size()) & CRect(0, 0, picture.width, picture.height);
  const CPoint corner = place.TopLeft() + (part.TopLeft() - from);
  CImage background;
  if (part.IsRectEmpty() || !background.Create(part.Width(), kRows, 24)) return;
  const HDC backgroundDc = background.GetDC();
  for (int y = 0; y < part.Height(); y += kRows) {
    const int rows = std::min(kRows, part.Height() - y);
    BitBlt(backgroundDc, 0, 0, part.Width(), rows, dc, corner.x, corner.y + y, SRCCOPY);
    auto* word = static_cast<uint32_t*>(background.GetBits());
    for (int row = 0; row < rows; ++row, word += part.Width()) {
      std::transform(word, word + part.Width(), picture.Row(part.top + y + row) + part.left, word,
                     [](uint32_t below, uint32_t above) { return Blend(above, below); });
    }
    BitBlt(dc, corner.x, corner.y + y, part.Width(), rows, backgroundDc, 0, 0, SRCCOPY);
  }
  background.ReleaseDC();
}

void DrawRgbaImageFit(HDC dc, const CRect& place, const Pixels& picture, const CRect& part) {
  const CRect inside = part & CRect(0, 0, picture.width, picture.height);
  if (inside.IsRectEmpty() || place.IsRectEmpty()) return;
  CSize size = place.Size();
  if (size.cx < inside.Width() || size.cy < inside.Height()) {
    const double scale = std::min(1.0 * size.cx / inside.Width(), 1.0 * size.cy / inside.Height());
    size = {static_cast<int>(inside.Width() * scale), static_cast<int>(inside.Height() * scale)};
  }
  if (size.cx == 0 || size.cy == 0) return;
  const CPoint middle((place.Width() - size.cx) / 2, (place.Height() - size.cy) / 2);
  DrawRgbaImage(dc, {place.TopLeft() + middle, size}, Scale(picture, inside, size));
}

}  // namespace morvane
