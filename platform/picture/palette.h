// Pictures of few colours, as GIF files want them.
#pragma once

#include "platform/picture/pixels.h"

struct PalettePicture {
  std::vector<uint32_t> colours;  // 0xRRGGBB
  std::vector<BYTE> pixels;       // which colour each has; 0 for clear ones
};

inline bool IsClear(uint32_t word) {
  return word >> 24 < 128;
}

// Takes the picture's own colours if `most` are enough. Otherwise the nearest ones are mixed, pixel beside pixel.
PalettePicture TakePalette(const Pixels& picture, size_t most);
