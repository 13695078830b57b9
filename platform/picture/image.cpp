/*
 * Keeps a picture in one of two forms: pixels that may be shared and are not changed, or a surface
 * of its own that can be written to and drawn on. Loading gives the first form and Create the
 * second; MakeWritable turns the first into the second when write access is first needed. Reading
 * and painting use whichever form there is, and GetPixels makes shared pixels from a surface.
 * premultiplied_ has to describe the colours as they are now, so the two must change together.
 */
#include "platform/picture/image.h"

#include <algorithm>
#include <utility>

#include "platform/gdi/paint.h"
#include "platform/picture/codec.h"

namespace {

constexpr uint32_t kOpaque = 0xFF000000;

CRect Place(int x, int y, int width, int height) {
  return {x, y, x + width, y + height};
}

// Callers treat all rows as one run that starts at Row(0), so the rows of a surface must lie
// without gaps.
size_t CountOf(const Surface& surface) {
  return size_t{1} * surface.Width() * surface.Height();
}

}  // namespace

// A surface is copied here, so later drawing on one picture does not show in the other. The device
// context stays with `other`.
CImage::CImage(const CImage& other)
    : pixels_(other.GetPixels()),
      bitsPerPixel_(other.bitsPerPixel_),
      alpha_(other.alpha_),
      premultiplied_(other.premultiplied_) {}

CImage::CImage(CImage&& other) noexcept {
  Swap(other);
}

CImage& CImage::operator=(CImage other) noexcept {
  Swap(other);
  return *this;
}

void CImage::Swap(CImage& other) noexcept {
  std::swap(pixels_, other.pixels_);
  std::swap(surface_, other.surface_);
  std::swap(bitsPerPixel_, other.bitsPerPixel_);
  std::swap(alpha_, other.alpha_);
  std::swap(premultiplied_, other.premultiplied_);
  // The device context draws on surface_, so it must move along with it.
  std::swap(dc_, other.dc_);
  std::swap(dcUsers_, other.dcUsers_);
}

bool CImage::Load(const wchar_t* path) {
  return Load(GetFilePicture(path));
}

bool CImage::Load(ResourceBytes bytes) {
  return Load(DecodePicture(bytes));
}

bool CImage::Load(HINSTANCE module, UINT id, const wchar_t* type) {
  return Load(GetResourcePicture(module, id, type));
}

bool CImage::Load(SharedPixels pixels) {
  // The parameter holds its own reference, so pixels that came from this very picture survive
  // this.
  Destroy();
  if (!pixels) return false;
  pixels_ = std::move(pixels);
  bitsPerPixel_ = pixels_->depth;
  alpha_ = pixels_->alpha;
  premultiplied_ = pixels_->premultiplied;
  // Callers call Premultiply for 32 bits only, but a palette can have transparent colours, too.
  if (bitsPerPixel_ < 32) Premultiply();
  return true;
}

bool CImage::Create(int width, int height, int bitsPerPixel) {
  Destroy();
  // A negative height is accepted: -100 gives 100 rows, like 100.
  if (width <= 0 || height == 0) return false;
  surface_ = std::make_shared<Surface>(width, std::abs(height));
  bitsPerPixel_ = bitsPerPixel;
  alpha_ = bitsPerPixel == 32;
  if (!alpha_) std::for_each_n(surface_->Row(0), CountOf(*surface_), [](uint32_t& word) { word = kOpaque; });
  return true;
}

void CImage::Destroy() {
  // The device context goes before the surface it draws on. Handles from GetDC end here, whatever
  // dcUsers_ says.
  if (dc_) DeleteDC(dc_);
  dc_ = nullptr;
  dcUsers_ = 0;
  pixels_.reset();
  surface_.reset();
  bitsPerPixel_ = 0;
  alpha_ = premultiplied_ = false;
}

bool CImage::Save(const wchar_t* path) const {
  return WritePicture(path, GetPixels(), KindOfPictureName(path));
}

int CImage::GetWidth() const {
  return surface_ ? surface_->Width() : pixels_ ? pixels_->width : 0;
}

int CImage::GetHeight() const {
  return surface_ ? surface_->Height() : pixels_ ? pixels_->height : 0;
}

// The picture must not be empty, and `y` must lie inside it.
const uint32_t* CImage::Row(int y) const {
  return surface_ ? std::as_const(*surface_).Row(y) : pixels_->Row(y);
}

// Callers must rule out an empty picture. Later calls return the same surface, so pointers from
// GetBits and the device context stay valid.
Surface& CImage::MakeWritable() {
  if (!surface_) {
    surface_ = std::make_shared<Surface>(GetWidth(), GetHeight());
    if (pixels_) std::copy(pixels_->words.begin(), pixels_->words.end(), surface_->Row(0));
    pixels_.reset();
  }
  return *surface_;
}

void* CImage::GetBits() {
  return IsNull() ? nullptr : MakeWritable().Row(0);
}

COLORREF CImage::GetPixel(int x, int y) const {
  // An empty picture has size 0, so this covers it, too.
  if (x < 0 || y < 0 || x >= GetWidth() || y >= GetHeight()) return CLR_INVALID;
  const uint32_t word = Row(y)[x];
  // A COLORREF has red in its lowest byte: 0xFF102030 becomes 0x302010. Colours multiplied by
  // alpha are returned as they are.
  return RGB(word >> 16 & 0xFF, word >> 8 & 0xFF, word & 0xFF);
}

void CImage::SetPixel(int x, int y, COLORREF colour) {
  if (x < 0 || y < 0 || x >= GetWidth() || y >= GetHeight()) return;
  // With full alpha the word is right whether or not the colours are multiplied.
  MakeWritable().Row(y)[x] = kOpaque | static_cast<uint32_t>(GetRValue(colour)) << 16 |
                             static_cast<uint32_t>(GetGValue(colour)) << 8 | GetBValue(colour);
}

void CImage::Premultiply() {
  // A second multiplication would darken the picture: with alpha 128, 200 becomes 100 and then 50.
  if (!alpha_ || premultiplied_) return;
  premultiplied_ = true;
  if (surface_) {
    std::transform(surface_->Row(0), surface_->Row(0) + CountOf(*surface_), surface_->Row(0), MultiplyByAlpha);
  } else {
    pixels_ = GetPremultiplied(pixels_);
  }
}

SharedPixels CImage::GetPixels() const {
  // The flags can differ after SetPremultiplied on a loaded picture. The copy below then carries
  // the new flag, and the shared pixels stay as they are.
  if (IsNull() || (pixels_ && pixels_->premultiplied == premultiplied_)) return pixels_;
  auto copy = std::make_shared<Pixels>(Pixels{GetWidth(), GetHeight(), bitsPerPixel_, alpha_, premultiplied_});
  copy->words.assign(Row(0), Row(0) + size_t{1} * copy->width * copy->height);
  // Without alpha the top byte has no meaning here, but those who receive the pixels may read it.
  if (!alpha_) {
    for (uint32_t& word : copy->words) word |= kOpaque;
  }
  return copy;
}

bool CImage::Paint(HDC dc, const RECT& to, const RECT& from, bool blended, bool smooth, BYTE opacity) const {
  if (IsNull()) return false;
  const gdi::PixelView view{Row(0), GetWidth(), GetHeight(), GetWidth()};
  // Blending takes the colours as already multiplied; premultiplied_ is not consulted.
  const auto alpha = blended && alpha_ ? gdi::Alpha::kPremultiplied : gdi::Alpha::kIgnored;
  return gdi::PaintPixels(dc, to, view, from, {alpha, smooth, opacity});
}

bool CImage::Draw(HDC dc, const RECT& to, const RECT& from) const {
  return Paint(dc, to, from, true, true, 255);
}

bool CImage::Draw(HDC dc, const RECT& to) const {
  return Draw(dc, to, Place(0, 0, GetWidth(), GetHeight()));
}

bool CImage::Draw(HDC dc, int x, int y) const {
  return Draw(dc, x, y, GetWidth(), GetHeight());
}

bool CImage::Draw(HDC dc, int x, int y, int width, int height) const {
  return Draw(dc, Place(x, y, width, height));
}

bool CImage::Draw(HDC dc, int x, int y, int width, int height, int fromX, int fromY, int fromWidth,
                  int fromHeight) const {
  return Draw(dc, Place(x, y, width, height), Place(fromX, fromY, fromWidth, fromHeight));
}

bool CImage::AlphaBlend(HDC dc, int x, int y, BYTE opacity) const {
  return AlphaBlend(dc, x, y, GetWidth(), GetHeight(), 0, 0, GetWidth(), GetHeight(), opacity);
}

bool CImage::AlphaBlend(HDC dc, int x, int y, int width, int height, int fromX, int fromY, int fromWidth,
                        int fromHeight, BYTE opacity) const {
  return Paint(dc, Place(x, y, width, height), Place(fromX, fromY, fromWidth, fromHeight), true, true, opacity);
}

bool CImage::BitBlt(HDC dc, int x, int y, DWORD operation) const {
  return BitBlt(dc, x, y, GetWidth(), GetHeight(), 0, 0, operation);
}

bool CImage::BitBlt(HDC dc, int x, int y, int width, int height, int fromX, int fromY, DWORD operation) const {
  return StretchBlt(dc, x, y, width, height, fromX, fromY, width, height, operation);
}

bool CImage::StretchBlt(HDC dc, const RECT& to, DWORD operation) const {
  return StretchBlt(dc, to.left, to.top, to.right - to.left, to.bottom - to.top, operation);
}

bool CImage::StretchBlt(HDC dc, int x, int y, int width, int height, DWORD operation) const {
  return StretchBlt(dc, x, y, width, height, 0, 0, GetWidth(), GetHeight(), operation);
}

bool CImage::StretchBlt(HDC dc, int x, int y, int width, int height, int fromX, int fromY, int fromWidth,
                        int fromHeight, DWORD operation) const {
  // Plain copying reads the rows directly. The other operations need a source device context, and
  // thus a copy of all pixels.
  if (operation == SRCCOPY) {
    const bool smooth = GetStretchBltMode(dc) == HALFTONE;
    return Paint(dc, Place(x, y, width, height), Place(fromX, fromY, fromWidth, fromHeight), false, smooth, 255);
  }
  if (IsNull()) return false;
  // GetDC needs a surface, which this const picture may not have. The copy gets one, and its
  // destructor deletes the device context.
  CImage copy = *this;
  return ::StretchBlt(dc, x, y, width, height, copy.GetDC(), fromX, fromY, fromWidth, fromHeight, operation);
}

HDC CImage::GetDC() {
  if (IsNull()) return nullptr;
  MakeWritable();
  // Nested users share one device context, and dcUsers_ counts them.
  if (!dc_) dc_ = CreateSurfaceDC(surface_, {}, nullptr);
  ++dcUsers_;
  return dc_;
}

void CImage::ReleaseDC() {
  // With two users, the first call only counts down from 2 to 1 and the second deletes. What was
  // drawn stays in surface_.
  if (!dc_ || --dcUsers_ > 0) return;
  DeleteDC(dc_);
  dc_ = nullptr;
}
