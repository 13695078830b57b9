// From the bytes of a picture file to pixels, and back.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/picture/pixels.h"

enum class PictureKind { kNone, kBmp, kJpeg, kPng, kGif, kTiff };
PictureKind KindOfPicture(ResourceBytes bytes);           // by the first bytes
PictureKind KindOfPictureName(const wchar_t* pathOrExt);  // by what follows the last dot, in any letter case

// A bitmap without the header that files have: a resource of type RT_BITMAP.
SharedPixels DecodeBitmapResource(ResourceBytes bytes);

// The pictures of an animation, each whole, on a clear ground. One after the other is quick; a step back starts anew.
class AnimationReader {
 public:
  explicit AnimationReader(std::vector<BYTE> gif);
  ~AnimationReader();

  // Hundredths of a second for each frame. Empty: not a GIF, or damaged.
  const std::vector<UINT>& Delays() const { return delays_; }
  SharedPixels Frame(size_t index);  // null when damaged

 private:
  class Decoder;
  std::vector<BYTE> gif_;
  std::vector<UINT> delays_;
  std::unique_ptr<Decoder> decoder_;
};

// How much time a PNG file may take to become small.
enum class Packing { kFast, kSmall };

// The bytes of a whole file; empty when it cannot be. PNG keeps alpha for a depth of 32, JPEG lies on white,
// GIF knows clear and opaque only. TIFF is not written.
std::string EncodePicture(const Pixels& picture, PictureKind kind, Packing packing = Packing::kFast);

// The same into a file, which is replaced whole or not at all. The next reader of the file finds the pixels decoded.
bool WritePicture(const wchar_t* path, const SharedPixels& picture, PictureKind kind, Packing packing = Packing::kFast);
