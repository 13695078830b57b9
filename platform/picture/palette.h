// Pictures with few colours, as GIF files need them.
#pragma once

#include "platform/picture/pixels.h"

struct PalettePicture {
  std::vector<uint32_t> colours;  // 0xRRGGBB
  std::vector<BYTE> pixels;       // index of each pixel's colour; 0 for transparent ones
};

// True for pixels that become transparent, since GIF files have no translucent ones.
inline bool IsTransparent(uint32_t word) {
  return word >> 24 < 128;
}

// Reduces the picture to at most `most` colours. If it has more, it is dithered.
PalettePicture ReduceColours(const Pixels& picture, size_t most);
