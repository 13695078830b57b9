/*
 * Keeps a picture multiplied by its alpha and draws parts of it, converting between pixels and
 * hundredths of a millimetre at 96 pixels an inch.
 */
#include "platform/picture/loaded_picture.h"

#include "platform/gdi/paint.h"

namespace {

constexpr int kInch = 2540, kPixelsAnInch = 96;

int ToPixels(int length) {
  return MulDiv(length, kPixelsAnInch, kInch);
}

}  // namespace

bool LoadedPicture::Load(const SharedPixels& pixels) {
  pixels_ = GetPremultiplied(pixels);
  return !IsNull();
}

SIZE LoadedPicture::GetSize() const {
  if (IsNull()) return {};
  return {MulDiv(pixels_->width, kInch, kPixelsAnInch), MulDiv(pixels_->height, kInch, kPixelsAnInch)};
}

bool LoadedPicture::Render(HDC dc, const RECT& to, int x, int y, int width, int height) const {
  if (IsNull()) return false;
  // Turns heights counted from below into rows counted from above. Four rows measure 106, so (y
  // 106, height -106) becomes the rows 4 - 4 = 0 to 4 - 0 = 4.
  const RECT from{ToPixels(x), pixels_->height - ToPixels(y), ToPixels(x + width),
                  pixels_->height - ToPixels(y + height)};
  const gdi::PixelView view{pixels_->Row(0), pixels_->width, pixels_->height, pixels_->width};
  return gdi::PaintPixels(dc, to, view, from, {pixels_->alpha ? gdi::Alpha::kPremultiplied : gdi::Alpha::kIgnored});
}
