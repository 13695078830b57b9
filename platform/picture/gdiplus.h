// Pictures with plain colours, not multiplied by alpha, which can be read, drawn, rotated and written.
#pragma once

#include <memory>
#include <vector>

#include "platform/base/geometry.h"
#include "platform/picture/pixels.h"

class AnimationReader;
class Surface;

struct GUID {
  DWORD Data1 = 0;
  WORD Data2 = 0, Data3 = 0;
  BYTE Data4[8] = {};
  bool operator==(const GUID&) const = default;
};
using CLSID = GUID;

namespace Gdiplus {

using ARGB = DWORD;  // 0xAARRGGBB

enum Status : int {
  Ok = 0,
  GenericError = 1,
  InvalidParameter = 2,
  FileNotFound = 10,
  UnknownImageFormat = 13,
};

enum PixelFormat : int {
  PixelFormatUndefined = 0,
  PixelFormat24bppRGB = 0x21808,
  PixelFormat8bppIndexed = 0x30803,
  PixelFormat32bppARGB = 0x26200A,
};

extern const GUID ImageFormatUndefined, ImageFormatBMP, ImageFormatJPEG, ImageFormatPNG, ImageFormatGIF,
    ImageFormatTIFF;

struct Color {
  Color(ARGB value = 0xFF000000) : value(value) {}
  Color(BYTE red, BYTE green, BYTE blue) : Color(255, red, green, blue) {}
  Color(BYTE alpha, BYTE red, BYTE green, BYTE blue)
      : value(static_cast<ARGB>(alpha) << 24 | static_cast<ARGB>(red) << 16 | static_cast<ARGB>(green) << 8 | blue) {}
  ARGB GetValue() const { return value; }
  BYTE GetAlpha() const { return static_cast<BYTE>(value >> 24); }
  BYTE GetRed() const { return static_cast<BYTE>(value >> 16); }
  BYTE GetGreen() const { return static_cast<BYTE>(value >> 8); }
  BYTE GetBlue() const { return static_cast<BYTE>(value); }

  ARGB value;
};

struct Rect {
  int X = 0, Y = 0, Width = 0, Height = 0;
};
struct RectF {
  float X = 0, Y = 0, Width = 0, Height = 0;
};

enum RotateFlipType : int {  // clockwise turns, then a mirror from left to right
  RotateNoneFlipNone = 0,
  Rotate90FlipNone = 1,
  Rotate180FlipNone = 2,
  Rotate270FlipNone = 3,
  RotateNoneFlipX = 4,
  Rotate90FlipX = 5,
  Rotate180FlipX = 6,
  Rotate270FlipX = 7,
};

// A decoded file, with all frames of an animation. Copies and clones are cheap: they share their pixels until one of
// them changes.
class Image {
 public:
  explicit Image(const wchar_t* path);
  explicit Image(ResourceBytes bytes);
  virtual ~Image() = default;

  Status GetLastStatus() const { return status_; }  // the result of reading the file
  UINT GetWidth() const { return pixels_ ? static_cast<UINT>(pixels_->width) : 0; }
  UINT GetHeight() const { return pixels_ ? static_cast<UINT>(pixels_->height) : 0; }
  PixelFormat GetPixelFormat() const;
  Status GetRawFormat(GUID* format) const;  // one of the ImageFormats

  UINT GetFrameCount() const;
  Status SelectActiveFrame(UINT frame);
  std::vector<UINT> GetFrameDelays() const;  // hundredths of a second; empty unless it is a GIF

  Status RotateFlip(RotateFlipType how);

  // Writes the format of `encoder`. The file is replaced completely or not at all.
  Status Save(const wchar_t* path, const CLSID* encoder) const;

  const SharedPixels& GetPixels() const { return pixels_; }

 protected:
  explicit Image(SharedPixels pixels);
  Pixels& MakeWritable();  // copies the pixels first if others share them

 private:
  friend class Graphics;
  void Read(ResourceBytes bytes, const wchar_t* path);

  SharedPixels pixels_;
  std::shared_ptr<AnimationReader> animation_;
  GUID format_ = ImageFormatUndefined;
  Status status_ = Ok;
};

enum ImageLockMode : UINT { ImageLockModeRead = 1, ImageLockModeWrite = 2 };

struct BitmapData {
  UINT Width = 0, Height = 0;
  int Stride = 0;
  Gdiplus::PixelFormat PixelFormat = PixelFormatUndefined;
  void* Scan0 = nullptr;  // blue, green, red, alpha
  UINT_PTR Reserved = 0;
};

class Bitmap : public Image {
 public:
  using Image::Image;
  Bitmap(int width, int height, PixelFormat format = PixelFormat32bppARGB);  // transparent, or black without alpha
  explicit Bitmap(SharedPixels pixels) : Image(std::move(pixels)) {}

  std::unique_ptr<Bitmap> Clone() const { return std::make_unique<Bitmap>(*this); }

  // Gives access to the pixels themselves, as PixelFormat32bppARGB. Change them only if they are locked for writing.
  Status LockBits(const Rect* part, UINT mode, PixelFormat format, BitmapData* data);
  Status UnlockBits(BitmapData* data);
};

struct ImageCodecInfo {
  CLSID Clsid;
  GUID FormatID;
  const wchar_t* MimeType = nullptr;
};
Status GetImageEncodersSize(UINT* count, UINT* bytes);
Status GetImageEncoders(UINT count, UINT bytes, ImageCodecInfo* encoders);

class SolidBrush {
 public:
  explicit SolidBrush(const Color& colour) : colour_(colour) {}
  const Color& GetColor() const { return colour_; }

 private:
  Color colour_;
};

enum InterpolationMode : int {
  InterpolationModeDefault = 0,
  InterpolationModeNearestNeighbor = 5,
  InterpolationModeHighQualityBicubic = 7,
};
enum Unit : int { UnitPixel = 2 };

// Draws with alpha on a bitmap or a device context. A picture that is made smaller is averaged, one that is made larger
// interpolated; no colour comes from outside the source rectangle.
class Graphics {
 public:
  explicit Graphics(Image* target) : target_(target) {}
  explicit Graphics(HDC target) : dc_(target) {}

  Status SetInterpolationMode(InterpolationMode mode) { return mode_ = mode, Ok; }

  Status DrawImage(const Image* image, int x, int y);
  Status DrawImage(const Image* image, int x, int y, int width, int height);
  Status DrawImage(const Image* image, const Rect& to);
  // The part may reach beyond the picture; nothing is drawn there.
  Status DrawImage(const Image* image, const Rect& to, int fromX, int fromY, int fromWidth, int fromHeight,
                   Unit unit = UnitPixel);
  Status DrawImage(const Image* image, const RectF& to, float fromX, float fromY, float fromWidth, float fromHeight,
                   Unit unit = UnitPixel);

  // For code that draws on a device context. The bitmap has the result after ReleaseHDC.
  HDC GetHDC();
  void ReleaseHDC(HDC dc);

  Status FillRectangle(const SolidBrush* brush, int x, int y, int width, int height);

 private:
  Status Put(const Pixels& pixels, const CRect& part, const CRect& place);  // `part` and `place` have the same size

  Image* target_ = nullptr;
  std::shared_ptr<Surface> surface_;  // the target's pixels while there is a device context for them
  HDC dc_ = nullptr;
  InterpolationMode mode_ = InterpolationModeDefault;
};

}  // namespace Gdiplus
