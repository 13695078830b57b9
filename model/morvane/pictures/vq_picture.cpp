#include "model/morvane/pictures/vq_picture.h"

#include <algorithm>

#include "model/morvane/pictures/image_decoder.h"
#include "model/morvane/pictures/rgba_blend.h"
#include "platform/picture/codec.h"
#include "platform/picture/image.h"
#include "platform/picture/loaded_picture.h"

namespace morvane {
namespace {

CRect CenterRect(const CRect& rect, CSize size) {
  if (rect.Width() < size.cx || rect.Height() < size.cy) return rect;
  return {rect.TopLeft() + CPoint((rect.Width() - size.cx) / 2, (rect.Height() - size.cy) / 2), size};
}

void DrawTranslucent(HDC dc, const CRect& rect, const Pixels& picture) {
  const CRect place = CenterRect(rect, {picture.width, picture.height});
  if (place.Width() * 2 != picture.width) return DrawRgbaImage(dc, place, picture, {});
  // The middle half. A picture that reaches down to `place.bottom` is taken for a wallpaper of the whole screen, and
  // shows the rows at this height.
  const int top = picture.height >= place.bottom ? place.top : 0;
  DrawRgbaImage(dc, place, picture, {place.Width() / 2, top});
}

void RenderFull(HDC dc, const CRect& rect, const LoadedPicture& picture) {
  const CSize size = picture.GetSize();
  picture.Render(dc, rect, 0, size.cy, size.cx, -size.cy);
}

void RenderMiddleHalf(HDC dc, const CRect& rect, const LoadedPicture& picture) {
  const CSize size = picture.GetSize();
  picture.Render(dc, rect, size.cx / 4, size.cy, size.cx / 2, -size.cy);
}

// Shows the middle at its own width, without the upper 40 mm and the lower 35 mm, scaled to the height of `rect`; a
// picture that is no higher than these 75 mm is shown whole (units are 1/100 mm).
void RenderStrip(HDC dc, const CRect& rect, const LoadedPicture& picture) {
  constexpr int kAbove = 4000, kBelow = 3500;
  const CSize size = picture.GetSize();
  const int width = MulDiv(rect.Width(), 2540, GetDeviceCaps(dc, LOGPIXELSX));
  if (size.cy <= kAbove + kBelow) return RenderFull(dc, rect, picture);
  picture.Render(dc, rect, (size.cx - width) / 2, size.cy - kAbove, width, kAbove + kBelow - size.cy);
}

void RenderMasked(HDC dc, const CRect& rect, const LoadedPicture& picture, COLORREF mask) {
  CImage shown;
  if (!shown.Create(rect.Width(), rect.Height(), 32)) return;
  RenderFull(shown.GetDC(), {CPoint(), rect.Size()}, picture);
  shown.ReleaseDC();
  const uint32_t maskWord = 0xFF000000 | GetRValue(mask) << 16 | GetGValue(mask) << 8 | GetBValue(mask);
  auto* const words = static_cast<uint32_t*>(shown.GetBits());
  std::replace(words, words + size_t{1} * rect.Width() * rect.Height(), maskWord, 0u);
  shown.SetPremultiplied(true);
  shown.Draw(dc, rect);
}

void DrawOpaque(HDC dc, const CRect& rect, const SharedPixels& pixels, const CString& maskColor) {
  LoadedPicture picture;
  picture.Load(pixels);
  if (rect.Width() * 2 == pixels->width) return RenderMiddleHalf(dc, rect, picture);
  if (rect.Width() < pixels->width && rect.Width() > 500) return RenderStrip(dc, rect, picture);
  const CRect place = CenterRect(rect, {pixels->width, pixels->height});
  if (maskColor.IsEmpty()) return RenderFull(dc, place, picture);
  RenderMasked(dc, place, picture, CColor{maskColor}.GetRGB());
}

}  // namespace

void CVQPicture::DrawImageFile(HDC dc, const CRect& rect, const CString& path, const CString& maskColor) {
  const SharedPixels pixels = CImageDecoder::IsPicture(path) ? GetFilePicture(path) : nullptr;
  if (!pixels) return;
  const bool isPng = KindOfPictureName(path) == PictureKind::kPng;
  if (isPng && pixels->alpha) return DrawTranslucent(dc, rect, *pixels);
  DrawOpaque(dc, rect, pixels, maskColor);
}

void CVQPicture::DrawCompImage(HDC dc, const CRect& rect, const VqCompImage& image) {
  DrawImageFile(dc, rect, image.path, image.mask_color);
}

}  // namespace morvane
