// Decodes and encodes picture files.
#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "platform/picture/pixels.h"

enum class PictureKind { kNone, kBmp, kJpeg, kPng, kGif, kTiff };
PictureKind KindOfPicture(ResourceBytes bytes);      // by its first bytes
PictureKind KindOfPictureName(const wchar_t* path);  // by its extension, ignoring case
int64_t CountPixels(ResourceBytes bytes);            // from the header, so it is quick; 0 if it is no picture

// Decodes a resource of type RT_BITMAP: a BMP file without its file header.
SharedPixels DecodeBitmapResource(ResourceBytes bytes);

// The frames of an animation as complete pictures on a transparent background. Reading them in order is quick; a step
// back starts again at the first. Several threads may use it.
class AnimationReader {
 public:
  explicit AnimationReader(std::vector<BYTE> gif);
  ~AnimationReader();

  // The duration of each frame in hundredths of a second. Empty if the file is no GIF, or damaged.
  const std::vector<UINT>& Delays() const { return delays_; }
  SharedPixels Frame(size_t index);  // null if it is damaged

 private:
  class Decoder;
  std::mutex mutex_;
  std::vector<BYTE> gif_;
  std::vector<UINT> delays_;
  std::unique_ptr<Decoder> decoder_;
  size_t next_ = 0;  // the frame that the decoder reads next
};

// How much time encoding may take.
enum class Effort {
  kDraft,  // for files that are soon replaced: not compressed, and not flushed to the disk
  kUsual,  // compressed quickly
  kSmall,  // compressed as well as possible
};

// The bytes of a whole file; empty on failure. PNG gets four channels for a picture with alpha, even if all of it is
// opaque; JPEG gets a white background; GIF has only transparent and opaque pixels. TIFF cannot be written.
std::string EncodePicture(const Pixels& picture, PictureKind kind, Effort effort = Effort::kUsual);

// Encodes into a file, which is replaced completely or not at all. The pixels of most PNG files are cached, so that the
// next reader need not decode them.
bool WritePicture(const wchar_t* path, const SharedPixels& picture, PictureKind kind, Effort effort = Effort::kUsual);
