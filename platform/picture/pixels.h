// Pictures in memory, and the cache of decoded pictures that the whole suite uses.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "platform/base/text.h"
#include "platform/resource/resource.h"

// A decoded picture: words 0xAARRGGBB, top row first. Once shared it never changes.
struct Pixels {
  int width = 0, height = 0;
  int depth = 0;               // of the file: 8 with a palette, 24 without alpha, 32 with it
  bool alpha = false;          // it may have transparent parts, also with a palette
  bool premultiplied = false;  // colours are multiplied by alpha already
  std::vector<uint32_t> words;

  const uint32_t* Row(int y) const { return words.data() + static_cast<size_t>(y) * width; }
  uint32_t* Row(int y) { return words.data() + static_cast<size_t>(y) * width; }

  void Reserve();  // allocates the memory for all words, in large pages
};
using SharedPixels = std::shared_ptr<const Pixels>;

std::shared_ptr<Pixels> CopyPixels(const Pixels& picture);

// Decodes PNG, JPEG, GIF (first frame), BMP or TIFF, recognised by the first bytes. Null if the file is damaged, or
// claims an impossible size.
SharedPixels DecodePicture(ResourceBytes bytes);

// Decoded at first use, then cached while there is room. A file that was replaced is read again.
SharedPixels GetFilePicture(const wchar_t* path);
SharedPixels GetResourcePicture(HINSTANCE module, UINT id, const wchar_t* type);  // multiplied by alpha
void UncacheFilePicture(const wchar_t* path);  // call it if the file will not be used again
// Call it after writing `picture` to a file of `length` bytes: the next reader then need not decode it.
void CacheFilePicture(const wchar_t* path, ULONGLONG length, SharedPixels picture);

// Multiplies each colour by alpha / 255, rounded down. `DivideByAlpha` reverses it as exactly as possible.
constexpr uint32_t MultiplyByAlpha(uint32_t word) {
  const uint32_t alpha = word >> 24;
  const auto part = [=](int shift) { return (word >> shift & 0xFF) * alpha / 255 << shift; };
  return alpha << 24 | part(16) | part(8) | part(0);
}
constexpr uint32_t DivideByAlpha(uint32_t word) {
  const uint32_t alpha = word >> 24;
  if (alpha == 0 || alpha == 255) return word;
  const auto part = [=](int shift) {
    const uint32_t value = ((word >> shift & 0xFF) * 255 + alpha / 2) / alpha;
    return (value < 255 ? value : 255) << shift;
  };
  return alpha << 24 | part(16) | part(8) | part(0);
}

// The same picture with its colours multiplied by alpha. Cached, too, and removed from the cache with `picture`.
SharedPixels GetPremultiplied(const SharedPixels& picture);
