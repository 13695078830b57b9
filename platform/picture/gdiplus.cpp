/*
 * Provides GDI+ classes for pictures on top of the decoders, pixel buffers and GDI painting of
 * this program. An `Image` may share its pixels with other owners, so code that changes them goes
 * through `MakeWritable`, which copies shared pixels first, or builds a new picture. `Graphics`
 * paints on a device context or, if it has a target, straight into the pixels of that picture.
 * Pictures hold plain colours; these are multiplied by alpha only on the surface that exists
 * between `GetHDC` and `ReleaseHDC`.
 */
#include "platform/picture/gdiplus.h"

#include <algorithm>
#include <atomic>
#include <cmath>

#include "platform/files/files.h"
#include "platform/gdi/dc.h"
#include "platform/gdi/paint.h"
#include "platform/gdi/surface.h"
#include "platform/picture/codec.h"
#include "platform/picture/scale.h"

namespace Gdiplus {

namespace {

constexpr GUID Format(DWORD number) {
  return {number, 0x0728, 0x11D3, {0x9D, 0x7B, 0x00, 0x00, 0xF8, 0x1E, 0xF3, 0x2E}};
}
constexpr CLSID Encoder(DWORD number) {
  return {number, 0x1A04, 0x11D3, {0x9A, 0x73, 0x00, 0x00, 0xF8, 0x1E, 0xF3, 0x2E}};
}

}  // namespace

const GUID ImageFormatUndefined = Format(0xB96B3CA9), ImageFormatBMP = Format(0xB96B3CAB),
           ImageFormatJPEG = Format(0xB96B3CAE), ImageFormatPNG = Format(0xB96B3CAF),
           ImageFormatGIF = Format(0xB96B3CB0), ImageFormatTIFF = Format(0xB96B3CB1);

namespace {

const GUID& FormatOf(PictureKind kind) {
  switch (kind) {
    case PictureKind::kBmp:
      return ImageFormatBMP;
    case PictureKind::kJpeg:
      return ImageFormatJPEG;
    case PictureKind::kPng:
      return ImageFormatPNG;
    case PictureKind::kGif:
      return ImageFormatGIF;
    case PictureKind::kTiff:
      return ImageFormatTIFF;
    case PictureKind::kNone:
      break;
  }
  return ImageFormatUndefined;
}

// TIFF is missing because `EncodePicture` cannot write it. `Save` and `GetImageEncoders` both go
// by this table, so a new entry is offered and accepted at once.
constexpr struct {
  PictureKind kind;
  CLSID id;
  const wchar_t* mimeType;
} kEncoders[] = {
    {PictureKind::kBmp, Encoder(0x557CF400), L"image/bmp"},
    {PictureKind::kJpeg, Encoder(0x557CF401), L"image/jpeg"},
    {PictureKind::kGif, Encoder(0x557CF402), L"image/gif"},
    {PictureKind::kPng, Encoder(0x557CF406), L"image/png"},
};

// Blends `top` over `under`; both have plain colours, not multiplied by alpha.
uint32_t Blend(uint32_t top, uint32_t under) {
  const uint32_t alpha = top >> 24, rest = (under >> 24) * (255 - alpha);
  if (alpha == 0) return under;
  if (rest == 0) return top;
  // This is the alpha of the result times 255. For a channel of 200 at alpha 128 over an opaque
  // 100 it is 32,640 + 32,385 = 65,025, so the result is opaque and the channel becomes 150. It
  // cannot be zero here, as `alpha` is not.
  const uint32_t whole = alpha * 255 + rest;  // of 255 * 255
  const auto part = [=](int shift) {
    return ((top >> shift & 0xFF) * alpha * 255 + (under >> shift & 0xFF) * rest + whole / 2) / whole << shift;
  };
  return (whole + 127) / 255 << 24 | part(16) | part(8) | part(0);
}

int Round(float value) {
  // Clamped first because a float beyond the range of the integer has no defined result. The limit
  // also leaves room for adding and subtracting coordinates.
  return static_cast<int>(std::lround(std::clamp(value, -1e6f, 1e6f)));
}

// Rounds the edges and not the size, so that rectangles sharing an edge still meet. X 1.4 with
// width 1.2 gives 1 to 3, two pixels wide.
CRect Round(const RectF& rect) {
  return {Round(rect.X), Round(rect.Y), Round(rect.X + rect.Width), Round(rect.Y + rect.Height)};
}

RectF ToF(const Rect& rect) {
  return {static_cast<float>(rect.X), static_cast<float>(rect.Y), static_cast<float>(rect.Width),
          static_cast<float>(rect.Height)};
}

CRect WholeOf(const Pixels& pixels) {
  return {0, 0, pixels.width, pixels.height};
}

std::shared_ptr<Pixels> NewPicture(int width, int height, bool alpha) {
  auto pixels = std::make_shared<Pixels>(Pixels{width, height, alpha ? 32 : 24, alpha});
  pixels->Reserve();
  // `size_t{1}` keeps the product out of `int`, which 50,000 x 50,000 would overflow. A picture
  // without alpha starts opaque black, one with alpha transparent.
  pixels->words.resize(size_t{1} * width * height, alpha ? 0 : 0xFF000000);
  return pixels;
}

}  // namespace

// --- Image

Image::Image(const wchar_t* path) {
  std::string bytes;
  if (!ReadWholeFile(path, bytes)) {
    status_ = FileNotFound;
    return;
  }
  Read({reinterpret_cast<const BYTE*>(bytes.data()), bytes.size()}, path);
}

Image::Image(ResourceBytes bytes) {
  Read(bytes, nullptr);
}

Image::Image(SharedPixels pixels) : pixels_(std::move(pixels)), status_(pixels_ ? Ok : InvalidParameter) {
  if (pixels_ && pixels_->premultiplied) status_ = InvalidParameter;
}

// For a still picture with a path, the bytes only tell the kind, and `GetFilePicture` delivers the
// pixels. A GIF goes through the reader, which gets its own copy of the bytes because it decodes
// further frames after this call. On failure the reader is dropped, so that `GetFrameCount` gives
// 0.
void Image::Read(ResourceBytes bytes, const wchar_t* path) {
  const PictureKind kind = KindOfPicture(bytes);
  if (kind == PictureKind::kGif) {
    animation_ = std::make_shared<AnimationReader>(std::vector<BYTE>(bytes.begin(), bytes.end()));
    pixels_ = animation_->Frame(0);
  } else {
    pixels_ = path ? GetFilePicture(path) : DecodePicture(bytes);
  }
  if (pixels_) {
    format_ = FormatOf(kind);
  } else {
    animation_.reset();
    status_ = UnknownImageFormat;
  }
}

PixelFormat Image::GetPixelFormat() const {
  if (!pixels_) return PixelFormatUndefined;
  // Depth is tested first, so a picture of depth 8 counts as indexed even if it has alpha.
  return pixels_->depth == 8 ? PixelFormat8bppIndexed : pixels_->alpha ? PixelFormat32bppARGB : PixelFormat24bppRGB;
}

Status Image::GetRawFormat(GUID* format) const {
  *format = format_;
  return status_;
}

UINT Image::GetFrameCount() const {
  return animation_ ? static_cast<UINT>(animation_->Delays().size()) : pixels_ ? 1 : 0;
}

Status Image::SelectActiveFrame(UINT frame) {
  if (frame >= GetFrameCount()) return InvalidParameter;
  if (!animation_) return Ok;
  // Kept apart until it is known to be good, so that a damaged frame leaves the current one in
  // place.
  SharedPixels pixels = animation_->Frame(frame);
  if (!pixels) return GenericError;
  pixels_ = std::move(pixels);
  return Ok;
}

std::vector<UINT> Image::GetFrameDelays() const {
  return animation_ ? animation_->Delays() : std::vector<UINT>();
}

// Copies the pixels unless this image is their only owner, so that the others do not see the
// change. `pixels_` must not be null. A copy has a new address, so look up rows after the call,
// not before.
Pixels& Image::MakeWritable() {
  if (pixels_.use_count() != 1) pixels_ = CopyPixels(*pixels_);
  // Makes sure that a thread which has just given up its share has finished reading.
  std::atomic_thread_fence(std::memory_order_acquire);
  return const_cast<Pixels&>(*pixels_);
}

Status Image::RotateFlip(RotateFlipType how) {
  if (!pixels_) return InvalidParameter;
  const Pixels& from = *pixels_;
  const int turns = how % 4;
  const bool mirrored = how >= RotateNoneFlipX;
  auto result = std::make_shared<Pixels>(Pixels{from.width, from.height, from.depth, from.alpha});
  if (turns % 2) std::swap(result->width, result->height);
  result->Reserve();
  result->words.resize(from.words.size());

  // Where the first pixel goes, and the distance between neighbours in the result.
  const ptrdiff_t width = result->width, last = static_cast<ptrdiff_t>(from.words.size()) - 1;
  const struct {
    ptrdiff_t first, right, down;
  } steps[] = {{0, 1, width}, {width - 1, width, -1}, {last, -1, -width}, {last - (width - 1), -width, 1}};
  // The turns are clockwise. A picture of 3 x 2 turned once has width 2, so `first` is 1, `right`
  // 2 and `down` -1: source pixel (2, 1) lands at 1 + 4 - 1 = 4, the left end of the last row.
  auto [first, right, down] = steps[turns];
  // Mirrors left to right after the turn. The first pixel moves to the opposite column, and the
  // step that runs along a row of the result, `down` after an odd number of turns, is reversed.
  if (mirrored) {
    first += width - 1 - 2 * (first % width);
    (turns % 2 ? down : right) *= -1;
  }
  constexpr int kTile = 32;  // small enough for the processor's cache
  for (int top = 0; top < from.height; top += kTile) {
    for (int left = 0; left < from.width; left += kTile) {
      for (int y = top; y < std::min(top + kTile, from.height); ++y) {
        for (int x = left; x < std::min(left + kTile, from.width); ++x) {
          result->words[static_cast<size_t>(first + x * right + y * down)] = from.Row(y)[x];
        }
      }
    }
  }
  // Replaced only now, because `from` refers to the old pixels.
  pixels_ = std::move(result);
  return Ok;
}

Status Image::Save(const wchar_t* path, const CLSID* encoder) const {
  if (!pixels_ || !encoder) return InvalidParameter;
  for (const auto& each : kEncoders) {
    // Writes just the current frame of an animation.
    if (each.id == *encoder) return WritePicture(path, pixels_, each.kind) ? Ok : GenericError;
  }
  return UnknownImageFormat;
}

Status GetImageEncodersSize(UINT* count, UINT* bytes) {
  *count = static_cast<UINT>(std::size(kEncoders));
  *bytes = *count * static_cast<UINT>(sizeof(ImageCodecInfo));
  return Ok;
}

Status GetImageEncoders(UINT count, UINT bytes, ImageCodecInfo* encoders) {
  if (count != std::size(kEncoders) || bytes < count * sizeof(ImageCodecInfo)) return InvalidParameter;
  for (const auto& each : kEncoders) *encoders++ = {each.id, FormatOf(each.kind), each.mimeType};
  return Ok;
}

// --- Bitmap

Bitmap::Bitmap(int width, int height, PixelFormat format)
    : Image(width > 0 && height > 0 ? NewPicture(width, height, format == PixelFormat32bppARGB) : nullptr) {}

Status Bitmap::LockBits(const Rect* part, UINT mode, PixelFormat format, BitmapData* data) {
  if (!GetPixels() || format != PixelFormat32bppARGB) return InvalidParameter;
  const Rect all{0, 0, GetPixels()->width, GetPixels()->height};
  const Rect& area = part ? *part : all;
  // Subtracting from the size avoids the sum of X and Width, which could overflow for a large X.
  if (area.X < 0 || area.Y < 0 || area.Width <= 0 || area.Height <= 0 || area.X > all.Width - area.Width ||
      area.Y > all.Height - area.Height) {
    return InvalidParameter;
  }
  // Comes before the address is taken, since it may move the pixels. The caller gets a pointer
  // straight into the picture, valid until the pixels are copied or replaced. After a lock for
  // reading they may be shared with others, so nothing may be written through it.
  const Pixels& pixels = mode & ImageLockModeWrite ? MakeWritable() : *GetPixels();
  *data = {static_cast<UINT>(area.Width),
           static_cast<UINT>(area.Height),
           pixels.width * 4,
           format,
           const_cast<uint32_t*>(pixels.Row(area.Y) + area.X),
           mode};
  return Ok;
}

Status Bitmap::UnlockBits(BitmapData* data) {
  if (!data->Scan0) return InvalidParameter;
  data->Scan0 = nullptr;
  if (data->Reserved & ImageLockModeWrite && !GetPixels()->alpha) {
    // The caller wrote 32-bit pixels and may have left anything in the top byte, but a picture
    // without alpha keeps 0xFF there, as in `NewPicture`.
    for (uint32_t& word : MakeWritable().words) word |= 0xFF000000;
  }
  return Ok;
}

// --- Graphics

Status Graphics::DrawImage(const Image* image, int x, int y) {
  return image ? DrawImage(image, x, y, static_cast<int>(image->GetWidth()), static_cast<int>(image->GetHeight()))
               : InvalidParameter;
}

Status Graphics::DrawImage(const Image* image, int x, int y, int width, int height) {
  return DrawImage(image, Rect{x, y, width, height});
}

Status Graphics::DrawImage(const Image* image, const Rect& to) {
  if (!image) return InvalidParameter;
  return DrawImage(image, to, 0, 0, static_cast<int>(image->GetWidth()), static_cast<int>(image->GetHeight()));
}

Status Graphics::DrawImage(const Image* image, const Rect& to, int fromX, int fromY, int fromWidth, int fromHeight,
                           Unit unit) {
  return DrawImage(image, ToF(to), static_cast<float>(fromX), static_cast<float>(fromY), static_cast<float>(fromWidth),
                   static_cast<float>(fromHeight), unit);
}

Status Graphics::DrawImage(const Image* image, const RectF& to, float fromX, float fromY, float fromWidth,
                           float fromHeight, Unit) {
  if (!image || !image->pixels_) return InvalidParameter;
  // Also keeps the divisions below from dividing by zero. A negative size draws nothing, not a
  // mirrored picture.
  if (to.Width <= 0 || to.Height <= 0 || fromWidth <= 0 || fromHeight <= 0) return Ok;
  // This extra share makes `MakeWritable` copy in that case, so that `Put` reads unchanged pixels
  // while it writes.
  const SharedPixels pixels = image->pixels_;  // may be the pixels of the target itself
  const CRect part = Round(RectF{fromX, fromY, fromWidth, fromHeight}) & WholeOf(*pixels);
  const float across = to.Width / fromWidth, down = to.Height / fromHeight;
  // `part` was cut to the picture, so the place shrinks in proportion. Drawing from X -10 with
  // width 20 to X 0 with width 40 leaves source columns 0 to 9, which go to X 20 with width 20.
  const CRect place = Round(RectF{to.X + (static_cast<float>(part.left) - fromX) * across,
                                  to.Y + (static_cast<float>(part.top) - fromY) * down,
                                  static_cast<float>(part.Width()) * across, static_cast<float>(part.Height()) * down});
  if (part.IsRectEmpty() || place.IsRectEmpty()) return Ok;
  if (place.Size() == part.Size()) return Put(*pixels, part, place);
  const Pixels scaled = Scale(*pixels, part, place.Size(), mode_ != InterpolationModeNearestNeighbor);
  return Put(scaled, WholeOf(scaled), place);
}

Status Graphics::Put(const Pixels& pixels, const CRect& part, const CRect& place) {
  if (!target_) {
    const gdi::PixelView view{pixels.Row(0), pixels.width, pixels.height, pixels.width};
    const gdi::Alpha alpha = pixels.alpha ? gdi::Alpha::kPlain : gdi::Alpha::kIgnored;
    return gdi::PaintPixels(dc_, place, view, part, {alpha}) ? Ok : GenericError;
  }
  if (!target_->pixels_) return InvalidParameter;
  Pixels& target = target_->MakeWritable();
  const CRect visible = place & WholeOf(target);
  for (int y = visible.top; y < visible.bottom; ++y) {
    // Shifted so that the target's column serves as index: with `part.left` 2 and `place.left` 5,
    // `from[5]` is column 2 of the source. This needs `part` and `place` to have the same size.
    const uint32_t* from = pixels.Row(y - place.top + part.top) + part.left - place.left;
    uint32_t* to = target.Row(y);
    for (int x = visible.left; x < visible.right; ++x) to[x] = Blend(from[x], to[x]);
  }
  return Ok;
}

HDC Graphics::GetHDC() {
  if (!target_) return dc_;
  if (!target_->pixels_ || surface_) return nullptr;
  const Pixels& pixels = *target_->pixels_;
  // GDI draws on this premultiplied copy, and the picture changes only in `ReleaseHDC`. Until then
  // it must keep its size, and anything drawn into it directly is overwritten. A second call
  // before that gives null.
  surface_ = std::make_shared<Surface>(pixels.width, pixels.height);
  std::transform(pixels.words.begin(), pixels.words.end(), surface_->Row(0), MultiplyByAlpha);
  return CreateSurfaceDC(surface_, {}, nullptr);
}

void Graphics::ReleaseHDC(HDC dc) {
  // Without a target `GetHDC` handed out `dc_` itself, which must not be deleted here.
  if (!surface_) return;
  DeleteDC(dc);
  Pixels& pixels = target_->MakeWritable();
  std::transform(surface_->Row(0), surface_->Row(0) + pixels.words.size(), pixels.words.begin(), DivideByAlpha);
  surface_.reset();
}

Status Graphics::FillRectangle(const SolidBrush* brush, int x, int y, int width, int height) {
  if (!brush) return InvalidParameter;
  if (width <= 0 || height <= 0) return Ok;
  const CRect place(CPoint(x, y), CSize(width, height));
  const uint32_t colour = brush->GetColor().GetValue();
  if (!target_) {
    // A single pixel stretched over the whole place lets `PaintPixels` blend the colour.
    const gdi::PixelView view{&colour, 1, 1, 1};
    return gdi::PaintPixels(dc_, place, view, CRect(0, 0, 1, 1), {gdi::Alpha::kPlain, false}) ? Ok : GenericError;
  }
  if (!target_->pixels_) return InvalidParameter;
  Pixels& target = target_->MakeWritable();
  const CRect visible = place & WholeOf(target);
  for (int row = visible.top; row < visible.bottom; ++row) {
    uint32_t* const to = target.Row(row);
    std::transform(to + visible.left, to + visible.right, to + visible.left,
                   [colour](uint32_t under) { return Blend(colour, under); });
  }
  return Ok;
}

}  // namespace Gdiplus
