/*
 * Copies a picture into an image two pixels wider and higher, fills the border with clear pixels
 * or with the nearest edge colour, and then draws the marks on it. The marks come last, so they
 * replace what the border got there. When edge colours are repeated, pure black is changed
 * slightly, so that it cannot pass for a mark.
 */
#include "skins/draw/nine_patch.h"

#include <algorithm>

namespace draw {
namespace {

constexpr QRgb kMark = 0xff000000;
constexpr QRgb kNearlyBlack = 0xff010101;  // looks black and marks nothing

QRgb Beside(const QImage& picture, int x, int y) {
  const QRgb colour = picture.pixel(std::clamp(x, 0, picture.width() - 1), std::clamp(y, 0, picture.height() - 1));
  return colour == kMark ? kNearlyBlack : colour;
}

}  // namespace

QImage AddFrame(const QImage& picture, const Marks& marks, Frame frame) {
  const QImage inner = picture.convertToFormat(QImage::Format_ARGB32);
  const int right = inner.width() + 1, bottom = inner.height() + 1;
  QImage framed(right + 1, bottom + 1, QImage::Format_ARGB32);
  for (int y = 0; y <= bottom; ++y)
    for (int x = 0; x <= right; ++x) {
      const bool inside = x > 0 && x < right && y > 0 && y < bottom;
      if (inside)
        framed.setPixel(x, y, inner.pixel(x - 1, y - 1));
      else
        framed.setPixel(x, y, frame == Frame::kRepeat ? Beside(inner, x - 1, y - 1) : 0);
    }
  // Spans count without the frame, hence the + 1: a span from 3 to 5 marks x = 4 and x = 5.
  for (int x = marks.columns.from; x < marks.columns.to; ++x) framed.setPixel(x + 1, 0, kMark);
  for (int y = marks.rows.from; y < marks.rows.to; ++y) framed.setPixel(0, y + 1, kMark);
  for (int x = marks.content_columns.from; x < marks.content_columns.to; ++x) framed.setPixel(x + 1, bottom, kMark);
  for (int y = marks.content_rows.from; y < marks.content_rows.to; ++y) framed.setPixel(right, y + 1, kMark);
  return framed;
}

}  // namespace draw
