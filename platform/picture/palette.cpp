/*
 * Turns a picture into a list of colours and one index per pixel. Pictures with few colours keep
 * them exactly. For others, similar colours are counted together as shades, the shades are split
 * into groups until there are enough, and each group's average becomes a colour; then every opaque
 * pixel gets the nearest one, with dithering. Transparent pixels take no part in any step and keep
 * index 0.
 */
#include "platform/picture/palette.h"

#include <algorithm>
#include <array>
#include <span>
#include <unordered_map>

namespace {

using Parts = std::array<float, 3>;  // red, green, blue

Parts PartsOf(uint32_t word) {
  return {static_cast<float>(word >> 16 & 0xFF), static_cast<float>(word >> 8 & 0xFF), static_cast<float>(word & 0xFF)};
}

// False as soon as one colour too many turns up. The result is then half filled, so the caller
// must clear the colours; SpreadErrors overwrites the indices.
bool KeepOwnColours(const Pixels& picture, size_t most, PalettePicture& result) {
  std::unordered_map<uint32_t, BYTE> known;
  for (size_t i = 0; i < picture.words.size(); ++i) {
    if (IsTransparent(picture.words[i])) continue;
    // Without alpha, 0x90112233 and 0xFF112233 share one entry.
    const uint32_t colour = picture.words[i] & 0xFFFFFF;
    auto found = known.find(colour);
    if (found == known.end()) {
      if (known.size() == most) return false;
      // The size is taken before the insertion, so it equals the position that the colour gets in
      // `result.colours`. An index must fit into a BYTE, so `most` may be 256 at the most.
      found = known.emplace(colour, static_cast<BYTE>(known.size())).first;
      result.colours.push_back(colour);
    }
    result.pixels[i] = found->second;
  }
  return true;
}

// Colours that share the first five bits of each part, and their average.
struct Shade {
  Parts parts{};
  float count = 0;
};

// Index from 0 to 32767 with red in the highest bits: 255, 128, 7 gives 31, 16, 0 and so 31 * 1024
// + 16 * 32 + 0 = 32256.
size_t ShadeOf(const Parts& parts) {
  size_t shade = 0;
  for (const float part : parts) shade = shade << 5 | static_cast<size_t>(std::clamp(part, 0.0f, 255.0f)) >> 3;
  return shade;
}

std::vector<Shade> CountShades(const Pixels& picture) {
  std::vector<Shade> shades(1 << 15);
  for (const uint32_t word : picture.words) {
    if (IsTransparent(word)) continue;
    const Parts parts = PartsOf(word);
    Shade& shade = shades[ShadeOf(parts)];
    ++shade.count;
    // Running average, for which the count must already include this pixel: 10 and then 14 give 10
    // + (14 - 10) / 2 = 12.
    for (size_t i = 0; i < 3; ++i) shade.parts[i] += (parts[i] - shade.parts[i]) / shade.count;
  }
  // An empty shade at the start of a group would make Group divide zero by zero.
  std::erase_if(shades, [](const Shade& shade) { return shade.count == 0; });
  return shades;
}

// Shades that will have the same colour, which is their average.
struct Group {
  // Weighs each shade by its pixels: 0 with three pixels and 100 with one have the average 25 and
  // the error 3 * 625 + 5625 = 7500.
  explicit Group(std::span<Shade> all) : shades(all) {
    float count = 0;
    for (const Shade& shade : shades) {
      count += shade.count;
      for (size_t i = 0; i < 3; ++i) colour[i] += (shade.parts[i] - colour[i]) * shade.count / count;
    }
    Parts errors{};
    for (const Shade& shade : shades) {
      for (size_t i = 0; i < 3; ++i) {
        const float distance = shade.parts[i] - colour[i];
        errors[i] += distance * distance * shade.count;
      }
    }
    widest = static_cast<size_t>(std::max_element(errors.begin(), errors.end()) - errors.begin());
    error = errors[widest];
  }

  std::span<Shade> shades;
  Parts colour{};
  size_t widest = 0;  // index of the part in which they differ most
  float error = 0;    // how much they differ in it
};

// Halves the group with the largest error until there are enough.
std::vector<Parts> ChooseColours(std::vector<Shade> shades, size_t most) {
  // The groups only view parts of `shades`, which is sorted in place and must outlive them.
  std::vector<Group> groups{Group(shades)};
  while (groups.size() < most) {
    const auto worst = std::max_element(groups.begin(), groups.end(),
                                        [](const Group& a, const Group& b) { return a.error < b.error; });
    // A copy, since `*worst` is replaced below while the old range is still needed.
    const Group group = *worst;
    const auto middle = std::partition(group.shades.begin(), group.shades.end(), [&group](const Shade& shade) {
      return shade.parts[group.widest] < group.colour[group.widest];
    });
    const size_t first = static_cast<size_t>(middle - group.shades.begin());
    // Not even the worst group can be divided, for instance because it has a single shade. The
    // palette then stays smaller than `most`.
    if (first == 0 || first == group.shades.size()) break;
    *worst = Group(group.shades.first(first));
    // Comes after the assignment to `*worst`, because growing the vector may invalidate that
    // iterator.
    groups.emplace_back(group.shades.subspan(first));
  }
  std::vector<Parts> colours;
  for (const Group& group : groups) colours.push_back(group.colour);
  return colours;
}

// Finds the nearest colour, and caches it for each shade.
class Nearest {
 public:
  explicit Nearest(const std::vector<Parts>& colours) : colours_(colours) {}

  // The first parts asked for in a shade decide for all later ones in it. This is slightly
  // inexact, but spares comparing every colour for each pixel.
  size_t operator()(const Parts& parts) {
    int& known = known_[ShadeOf(parts)];
    if (known >= 0) return static_cast<size_t>(known);
    const auto distance = [&parts](const Parts& colour) {
      float sum = 0;
      for (size_t i = 0; i < 3; ++i) sum += (parts[i] - colour[i]) * (parts[i] - colour[i]);
      return sum;
    };
    const auto nearest = std::min_element(colours_.begin(), colours_.end(),
                                          [&](const Parts& a, const Parts& b) { return distance(a) < distance(b); });
    known = static_cast<int>(nearest - colours_.begin());
    return static_cast<size_t>(known);
  }

 private:
  const std::vector<Parts>& colours_;
  std::vector<int> known_ = std::vector<int>(1 << 15, -1);
};

// Dithers: the error of each pixel is spread over its neighbours to the right and below.
void SpreadErrors(const Pixels& picture, const std::vector<Parts>& colours, PalettePicture& result) {
  Nearest nearest(colours);
  const size_t width = static_cast<size_t>(picture.width);
  // Pixel x has its place at x + 1. The spare cells at both ends take the errors that fall outside
  // the picture.
  std::vector<Parts> now(width + 2), next(width + 2);
  for (int y = 0; y < picture.height; ++y) {
    // After the swap this still holds the errors of a row that is done.
    next.assign(width + 2, {});
    for (size_t x = 0; x < width; ++x) {
      const uint32_t word = picture.Row(y)[x];
      // Errors that reached a transparent pixel end here.
      if (IsTransparent(word)) continue;
      Parts wanted = PartsOf(word);
      for (size_t i = 0; i < 3; ++i) wanted[i] = std::clamp(wanted[i] + now[x + 1][i], 0.0f, 255.0f);
      const size_t index = nearest(wanted);
      result.pixels[static_cast<size_t>(y) * width + x] = static_cast<BYTE>(index);
      for (size_t i = 0; i < 3; ++i) {
        // The shares 7, 3, 5 and 1 add up to 16, so an error of 32 gives 14 to the right and 6, 10
        // and 2 below.
        const float error = (wanted[i] - colours[index][i]) / 16;
        if (x + 1 < width) now[x + 2][i] += error * 7;
        next[x][i] += error * 3;
        next[x + 1][i] += error * 5;
        next[x + 2][i] += error;
      }
    }
    std::swap(now, next);
  }
}

}  // namespace

PalettePicture ReduceColours(const Pixels& picture, size_t most) {
  PalettePicture result;
  result.pixels.resize(picture.words.size());
  if (KeepOwnColours(picture, most, result)) return result;

  const std::vector<Parts> colours = ChooseColours(CountShades(picture), most);
  result.colours.clear();
  for (const Parts& colour : colours) {
    uint32_t word = 0;
    // Rounds to the nearest number. An average is at most 255, so no part spills into the next.
    for (const float part : colour) word = word << 8 | static_cast<uint32_t>(part + 0.5f);
    result.colours.push_back(word);
  }
  SpreadErrors(picture, colours, result);
  return result;
}
