// What the picture editor does to pixels, and how it saves them. Alpha never changes.
#pragma once

#include "platform/picture/codec.h"
#include "platform/picture/gdiplus.h"

namespace controls {

class CImageEditHelper {
 public:
  // Neutral are 0 for all values but definition, where it is 100: less smooths, more sharpens. Channels: blue, green,
  // red; may be null.
  // `result` may be the picture itself. One that is written again and again keeps its memory.
  void TotalImageAdjustment(const Gdiplus::Bitmap& picture, Gdiplus::Bitmap* result, int brightness, int contrast,
                            const int* channels, int hue, int saturation, int lightness, int definition);
  static void DefinitionTreat(Gdiplus::Bitmap* bitmap, int definition);

  // The steps for one pixel: blue, green, red. They go by the grey of the whole picture before its adjustment.
  static int CalImageGrayAverage(const Gdiplus::Bitmap* bitmap);
  void SetGrayAverage(int average) { grayAverage_ = average; }
  void SetBrightnessAndContrast(BYTE* pixel, int brightness, int contrast) const;
  void SetRGBChannel(BYTE* pixel, const int* channels) const;
  static void SetRgbHsb(BYTE& red, BYTE& green, BYTE& blue, int hue, int saturation, int lightness);

  static BYTE GetGrayFromRGB(BYTE red, BYTE green, BYTE blue);
  static void CopyBmpToGray(const Gdiplus::Bitmap* source, Gdiplus::Bitmap* target);  // of the same size

  // In the format that the extension names: jpg, jpeg, png, bmp or gif. 0 when it was not saved; then a file that was
  // there is still whole.
  static int SaveImage(const Gdiplus::Bitmap* bitmap, const CString& path, Effort effort = Effort::kUsual);
  static int CheckDiskFreeSpace(const CString& path);  // of its folder, in millions of bytes

  // Any picture as a PNG file in the folder for temporary pictures. Empty after a failure, which the user was told.
  static CString Img2Png(const CString& source);

 private:
  int grayAverage_ = 0;
};

}  // namespace controls
