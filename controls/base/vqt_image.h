// A picture file with its size, format and animation frames. Saves it in other sizes.
#pragma once

#include <memory>
#include <vector>

#include "platform/picture/gdiplus.h"

namespace controls {

// Results are nonzero for success or true. After a failed load the object is empty.
class VqtImage {
 public:
  enum Format : UINT { kBmp, kJpeg, kPng, kGif, kTiff, kOther };

  VqtImage() = default;
  VqtImage(const VqtImage&) = delete;
  VqtImage& operator=(const VqtImage&) = delete;
  virtual ~VqtImage() = default;

  int Load(const wchar_t* path);
  int LoadUpright(const wchar_t* path);  // also turns a photo upright: for pictures that the user chooses
  int Load(ResourceBytes file);
  int LoadFromResource(const wchar_t* type, UINT id);  // of the current resource module

  void Clear();
  int IsNull() const { return !image_; }
  const Gdiplus::Image* GetImage() const { return image_.get(); }  // null when empty
  void GetImageSize(SIZE* size) const;
  UINT GetImageFormat() const;
  UINT GetFileSize() const { return fileSize_; }  // 0 after LoadFromResource
  int IsTransparent() const;                      // a PNG with an alpha channel

  UINT GetFrameCount() const;
  int IsAnimation() const { return GetFrameCount() > 1; }
  int SelectActiveFrame(int frame);
  // In milliseconds; for `frame` = GetFrameCount() that of the first frame.
  unsigned long GetFrameDuration(UINT frame) const;

  // Writes exactly this size, in the format that the extension names: jpg, jpeg, png, bmp or gif.
  int SaveDefault(const wchar_t* path, const SIZE* size) const;
  static int GetEncoderClsid(const wchar_t* mimeType, CLSID* id, int* position = nullptr);

 private:
  int SetImage(std::unique_ptr<Gdiplus::Image> image, UINT fileSize);

  std::unique_ptr<Gdiplus::Image> image_;
  std::vector<UINT> delays_;  // hundredths of a second
  UINT fileSize_ = 0;
};

}  // namespace controls
