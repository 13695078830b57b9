// Pictures in memory, and the one store of decoded pictures that all floors share.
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
  bool alpha = false;          // some of it may be clear; a palette can have that too
  bool premultiplied = false;  // colours are multiplied by alpha already
  std::vector<uint32_t> words;

  const uint32_t* Row(int y) const { return words.data() + static_cast<size_t>(y) * width; }
  uint32_t* Row(int y) { return words.data() + static_cast<size_t>(y) * width; }

  void Reserve();  // for all words, in large pages
};
using SharedPixels = std::shared_ptr<const Pixels>;

std::shared_ptr<Pixels> CopyPixels(const Pixels& picture);

// PNG, JPEG, GIF (first frame), BMP, TIFF, known by their first bytes. Null when damaged or larger than can be true.
SharedPixels DecodePicture(ResourceBytes bytes);

// Decoded once, then kept while there is room. A file that was replaced under its name is read again.
SharedPixels GetFilePicture(const wchar_t* path);
SharedPixels GetResourcePicture(HINSTANCE module, UINT id, const wchar_t* type);  // multiplied by alpha
void ForgetFilePicture(const wchar_t* path);                                      // nobody will ask for it again
// For whoever writes a file of this length: its next reader gets the picture at once.
void KeepFilePicture(const wchar_t* path, ULONGLONG length, SharedPixels picture);

// Each colour times alpha / 255, cut to a whole number; and back, as near as can be.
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

// The same picture with its colours multiplied by alpha. Kept in the store beside the first, if that is there.
SharedPixels GetPremultiplied(const SharedPixels& picture);
