// From the bytes of a picture file to pixels, and back.
#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "platform/picture/pixels.h"

enum class PictureKind { kNone, kBmp, kJpeg, kPng, kGif, kTiff };
PictureKind KindOfPicture(ResourceBytes bytes);      // by its first bytes
PictureKind KindOfPictureName(const wchar_t* path);  // by what follows the last dot, in any letter case
int64_t CountPixels(ResourceBytes bytes);            // as the header says; quick, and 0 for what is no picture

// A bitmap without the header that files have: a resource of type RT_BITMAP.
SharedPixels DecodeBitmapResource(ResourceBytes bytes);

// The pictures of an animation, each whole, on a clear ground. One after the other is quick; a step back starts anew.
// Serves several threads.
class AnimationReader {
 public:
  explicit AnimationReader(std::vector<BYTE> gif);
  ~AnimationReader();

  // Hundredths of a second for each frame. Empty: not a GIF, or damaged.
  const std::vector<UINT>& Delays() const { return delays_; }
  SharedPixels Frame(size_t index);  // null when damaged

 private:
  class Decoder;
  std::mutex mutex_;
  std::vector<BYTE> gif_;
  std::vector<UINT> delays_;
  std::unique_ptr<Decoder> decoder_;
  size_t next_ = 0;  // the frame that the decoder comes to
};

// How much time a file may take.
enum class Effort {
  kDraft,  // soon to be replaced: not packed at all, and nobody waits for the disk
  kUsual,  // packed quickly
  kSmall,  // packed as well as can be
};

// The bytes of a whole file; empty when it cannot be. PNG has four channels for a picture with alpha, be it opaque or
// not; JPEG lies on white; GIF knows clear and opaque only. TIFF is not written.
std::string EncodePicture(const Pixels& picture, PictureKind kind, Effort effort = Effort::kUsual);

// The same into a file, which is replaced whole or not at all. Whoever reads it next finds its pixels in the store.
bool WritePicture(const wchar_t* path, const SharedPixels& picture, PictureKind kind, Effort effort = Effort::kUsual);
