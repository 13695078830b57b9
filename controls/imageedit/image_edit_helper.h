// Adjusts the colours of a picture, and saves it. The adjustments never change alpha.
#pragma once

#include "platform/picture/codec.h"
#include "platform/picture/gdiplus.h"

namespace controls {

class CImageEditHelper {
 public:
  // The neutral values are 0, but 100 for `definition`: less smooths, more sharpens. `channels`: for blue, green and
  // red; may be null. `result`: `picture` itself or a bitmap of the same size, which can be used for many calls.
  void TotalImageAdjustment(const Gdiplus::Bitmap& picture, Gdiplus::Bitmap* result, int brightness, int contrast,
                            const int* channels, int hue, int saturation, int lightness, int definition);
  static void DefinitionTreat(Gdiplus::Bitmap* bitmap, int definition);

  // Single steps for one pixel, which is given as blue, green and red. Brightness, contrast and channels need the mean
  // grey of the unchanged picture: call SetGrayAverage first.
  static int CalImageGrayAverage(const Gdiplus::Bitmap* bitmap);
  void SetGrayAverage(int average) { grayAverage_ = average; }
  void SetBrightnessAndContrast(BYTE* pixel, int brightness, int contrast) const;
  void SetRGBChannel(BYTE* pixel, const int* channels) const;
  static void SetRgbHsb(BYTE& red, BYTE& green, BYTE& blue, int hue, int saturation, int lightness);

  static BYTE GetGrayFromRGB(BYTE red, BYTE green, BYTE blue);
  // Both must have the same size. The copy is opaque.
  static void CopyBmpToGray(const Gdiplus::Bitmap* source, Gdiplus::Bitmap* target);

  // Saves in the format of the extension: jpg, jpeg, png, bmp or gif. 0 after a failure, which leaves an existing file
  // unchanged.
  static int SaveImage(const Gdiplus::Bitmap* bitmap, const CString& path, Effort effort = Effort::kUsual);
  static int CheckDiskFreeSpace(const CString& path);  // in the file's folder, in millions of bytes

  // Converts a picture to a PNG file in the folder temp, and returns its path. After a failure it shows a message, and
  // returns an empty path.
  static CString Img2Png(const CString& source);

 private:
  int grayAverage_ = 0;
};

}  // namespace controls
