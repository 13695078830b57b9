// The pictures of the test phone: soft shapes in the colours of an evening, each in the size that its item needs.
#pragma once

#include <cmath>
#include <map>

#include "platform/picture/testing/pictures.h"

namespace morvane {

struct Shades {
  uint32_t top, bottom;
};

inline uint32_t Mix(const Shades& shades, int step, int steps) {
  uint32_t word = 0xFF000000;
  for (const int shift : {0, 8, 16}) {
    const int top = shades.top >> shift & 0xFF, bottom = shades.bottom >> shift & 0xFF;
    word |= static_cast<uint32_t>(top + (bottom - top) * step / steps) << shift;
  }
  return word;
}

// Draws a picture with round corners, or with square ones if it is as large as a screen.
inline std::string DrawShape(CSize size, const Shades& shades) {
  const int width = size.cx, height = size.cy;
  const int corner = width * height >= 100'000 ? 0 : std::min({width / 4, height / 4, 12});
  std::vector<uint32_t> words(static_cast<size_t>(width) * height);
  for (int y = 0; y < height; ++y) {
    uint32_t* const row = words.data() + static_cast<size_t>(y) * width;
    std::fill_n(row, width, Mix(shades, y, height));
    const double rise = corner - std::min(y, height - 1 - y) - 0.5;
    if (rise <= 0) continue;
    const double inset = corner - std::sqrt(corner * corner - rise * rise);
    for (int x = 0; x < inset; ++x) {
      const auto alpha = static_cast<uint32_t>(std::max(x + 1 - inset, 0.0) * 255) << 24;
      for (uint32_t* const pixel : {row + x, row + width - 1 - x}) *pixel = alpha | (*pixel & 0xFFFFFF);
    }
  }
  return PngOf(MakePicture(width, height, std::move(words), corner > 0));
}

constexpr wchar_t kSky[] = L"sky";

// The colours depend on the key, so that neighbours on a screen rarely look alike. Each picture is drawn once for all
// tests.
inline const std::string& GetPhonePicture(const CString& key, CSize size) {
  static constexpr Shades kShades[] = {{0xA8C4F0, 0x7B9BE0}, {0xB4DEC4, 0x83BF9D}, {0xF6DDA8, 0xE6B868},
                                       {0xF3C0B4, 0xDD8E86}, {0xCDC2EE, 0xA192D6}, {0xA9DCE0, 0x74B8C2},
                                       {0xE4E0AC, 0xC4BE78}, {0xF0C3DC, 0xD795BB}, {0xC9D6F7, 0xF8E3D6}};
  static std::map<std::pair<size_t, std::pair<int, int>>, std::string> drawn;
  const size_t sky = std::size(kShades) - 1, shade = key == kSky ? sky : std::hash<std::wstring>()(key) % sky;
  std::string& picture = drawn[{shade, {size.cx, size.cy}}];
  if (picture.empty()) picture = DrawShape(size, kShades[shade]);
  return picture;
}

}  // namespace morvane
