/*
 * Creates bitmaps as tools that share ownership of a 32-bit Surface.
 */
#include "platform/gdi/tools.h"

using namespace gdi;

namespace {
// Null if the size is empty, or far too large to be meant.
std::shared_ptr<Surface> MakeSurface(int width, int height) {
  constexpr int64_t kMaxPixels = int64_t{1} << 28;
  // Multiplies in 64 bits, as the product of two ints could overflow. 16384 x 16384 is exactly
  // 2^28 and still allowed.
  if (width > 0 && height > 0 && int64_t{width} * height <= kMaxPixels) return std::make_shared<Surface>(width, height);
  SetLastError(ERROR_INVALID_PARAMETER);
  return nullptr;
}

HBITMAP Add(std::shared_ptr<Surface> surface) {
  return surface ? static_cast<HBITMAP>(AddTool(Bitmap{std::move(surface)})) : nullptr;
}
}  // namespace

HBITMAP CreateCompatibleBitmap(HDC, int width, int height) {
  // Only a zero gives the stock bitmap; a negative size goes on to MakeSurface and fails.
  if (width == 0 || height == 0) return static_cast<HBITMAP>(GetStockObject(kStockBitmap));
  return Add(MakeSurface(width, height));
}

HBITMAP CreateDIBSection(HDC, const BITMAPINFO* info, UINT, void** bits, HANDLE, DWORD) {
  const BITMAPINFOHEADER& header = info->bmiHeader;
  const bool known = header.biBitCount == 32 && header.biCompression == 0 && header.biHeight < 0;
  // An unsupported format becomes width 0, which MakeSurface refuses with its error code. A
  // negative height means that the top row comes first, so -2 makes 2 rows.
  const auto surface = MakeSurface(known ? header.biWidth : 0, -header.biHeight);
  // The caller writes directly into the surface's memory, so the pointer is valid only as long as
  // the surface lives.
  if (surface && bits) *bits = surface->Row(0);
  return Add(surface);
}
