// Computed pictures for tests of the editor.
#pragma once

#include <algorithm>
#include <cmath>
#include <random>

#include "platform/picture/codec.h"

namespace controls {

// An evening by the sea with the noise of a camera. The sun is a white disc at 30 % of the width and 40 % of the
// height; its radius is 10 % of the height.
inline SharedPixels SeaPhoto(int width, int height) {
  auto picture = std::make_shared<Pixels>(Pixels{width, height, 24});
  picture->words.reserve(static_cast<size_t>(width) * height);
  std::minstd_rand random(1);
  const double sunX = 0.3 * width, sunY = 0.4 * height, radius = 0.1 * height;
  for (int y = 0; y < height; ++y) {
    const double down = static_cast<double>(y) / height, sea = down > 0.6 ? 1 : 0;
    for (int x = 0; x < width; ++x) {
      const double distance = std::hypot(x + 0.5 - sunX, y + 0.5 - sunY);
      const double hill = 0.6 - 0.12 * std::sin(3.0 * x / width + 1) * std::sin(7.0 * x / width);
      const double glow = 60 * std::exp(-distance / (3 * radius));
      const double wave = sea * 12 * std::sin(900 * down * down + 6.0 * x / width);
      double parts[] = {200 - 150 * down + 30 * sea, 130 + 70 * down - 110 * sea * down,
                        60 + 230 * down - 230 * sea * down};
      if (!sea && down > hill) parts[0] = 110, parts[1] = 95, parts[2] = 80;
      uint32_t word = 0xFF;
      for (int i = 2; i >= 0; --i) {
        const double part = parts[i] + glow + wave + static_cast<double>(random() % 7);
        word = word << 8 | static_cast<uint32_t>(distance < radius ? 255 : std::clamp(part, 0.0, 250.0));
      }
      picture->words.push_back(word);
    }
  }
  return picture;
}

// A blue disc with soft edges on a transparent background.
inline SharedPixels TransparentIcon(int size) {
  auto picture = std::make_shared<Pixels>(Pixels{size, size, 32, true});
  for (int y = 0; y < size; ++y) {
    for (int x = 0; x < size; ++x) {
      const double inside = 0.42 * size - std::hypot(x + 0.5 - size / 2.0, y + 0.5 - size / 2.0);
      const auto alpha = static_cast<uint32_t>(std::clamp(inside + 0.5, 0.0, 1.0) * 255);
      picture->words.push_back(alpha ? alpha << 24 | (0x3060C0u + static_cast<uint32_t>(y * 64 / size)) : 0);
    }
  }
  return picture;
}

}  // namespace controls
