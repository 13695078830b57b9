/*
 * Draws a caller's pixels onto the surface behind a device context. PaintPixels cuts out the
 * source part, shrinks it if smoothing is on, fades it, and writes it piece by piece within the
 * clip. An opaque picture of the target's size is copied row by row; the rest goes through a
 * QPainter that works directly in the surface's memory.
 */
#include "platform/gdi/paint.h"

#include <QImage>
#include <QPainter>

#include "platform/gdi/context.h"

using namespace gdi;

namespace {
QImage Wrap(const PixelView& pixels, QImage::Format format) {
  // No pixels are copied, so they must outlive the image. The stride counts words and Qt wants
  // bytes, hence the factor 4.
  return QImage(reinterpret_cast<const uchar*>(pixels.words), pixels.width, pixels.height, pixels.stride * qsizetype{4},
                format);
}

QImage::Format FormatFor(Alpha alpha) {
  switch (alpha) {
    case Alpha::kIgnored:
      return QImage::Format_RGB32;
    case Alpha::kPremultiplied:
      return QImage::Format_ARGB32_Premultiplied;
    case Alpha::kPlain:
      break;
  }
  return QImage::Format_ARGB32;
}

// Copies `area` of the picture. What lies outside the picture is transparent.
QImage Cut(const PixelView& pixels, const CRect& area, Alpha alpha) {
  const QImage whole = Wrap(pixels, FormatFor(alpha));
  const CRect inside = area & CRect(0, 0, pixels.width, pixels.height);
  // What sticks out needs an alpha channel to be transparent, so even an opaque picture is
  // converted before the copy.
  if (inside != area) {
    return whole.convertToFormat(QImage::Format_ARGB32_Premultiplied)
        .copy(area.left, area.top, area.Width(), area.Height());
  }
  // A view of just this part keeps smoothing from mixing in neighbours outside the area.
  const PixelView part{pixels.Row(area.top) + area.left, area.Width(), area.Height(), pixels.stride};
  const QImage image = Wrap(part, FormatFor(alpha));
  return alpha == Alpha::kPlain ? image.convertToFormat(QImage::Format_ARGB32_Premultiplied) : image;
}

// Each of the four parts times opacity / 255, rounded; two at a time.
uint32_t Fade(uint32_t word, uint32_t opacity) {
  const auto fade = [opacity](uint32_t two) {
    // Two parts sit 16 bits apart and cannot spill over: 255 * 255 + 128 is 65153. Adding the high
    // byte before the shift divides by 255: 200 at opacity 128 gives 25728, then 25828, then 100.
    const uint32_t product = two * opacity + 0x00800080;
    return (product + (product >> 8 & 0x00FF00FF)) >> 8 & 0x00FF00FF;
  };
  return fade(word & 0x00FF00FF) | fade(word >> 8 & 0x00FF00FF) << 8;
}

QImage Faded(QImage image, BYTE opacity) {
  if (opacity == 255) return image;
  if (image.format() == QImage::Format_RGB32) image = image.convertToFormat(QImage::Format_ARGB32_Premultiplied);
  // Takes a private copy, so the caller's pixels stay as they are.
  image.detach();
  for (int y = 0; y < image.height(); ++y) {
    auto* row = reinterpret_cast<uint32_t*>(image.scanLine(y));
    std::transform(row, row + image.width(), row, [opacity](uint32_t word) { return Fade(word, opacity); });
  }
  return image;
}

// Makes the picture smaller by averaging. Enlarging is left to the painter, which works only on what is visible.
QImage Shrunk(QImage image, CSize to) {
  // Each axis counts on its own: 100 x 20 drawn at 50 x 40 becomes 50 x 20 here.
  const QSize size(std::min<int>(to.cx, image.width()), std::min<int>(to.cy, image.height()));
  return size == image.size() ? image : image.scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
}

void CopyOpaque(Surface& surface, const CRect& piece, const QImage& image, CPoint at) {
  for (int y = piece.top; y < piece.bottom; ++y) {
    const auto* from = reinterpret_cast<const uint32_t*>(image.constScanLine(y - at.y)) + piece.left - at.x;
    // The top byte of RGB32 carries no alpha, but the surface needs full alpha there.
    std::transform(from, from + piece.Width(), surface.Row(y) + piece.left,
                   [](uint32_t word) { return word | 0xFF000000u; });
  }
}
}  // namespace

bool gdi::PaintPixels(HDC dc, const RECT& target, const PixelView& pixels, const RECT& source, PaintStyle style) {
  const auto context = FindContext(dc);
  if (!context || pixels.width <= 0 || pixels.height <= 0) return false;
  const CRect to = context->ToSurface(target), from = source;
  if (to.IsRectEmpty() || from.IsRectEmpty()) return true;
  if ((to & CRect(context->Clip().Box())).IsRectEmpty()) return true;

  QImage image = Cut(pixels, from, style.alpha);
  if (style.smooth) image = Shrunk(std::move(image), to.Size());
  image = Faded(std::move(image), style.opacity);

  Surface& surface = *context->surface;
  // RGB32 can be left only when the picture is opaque, lies fully inside and is not faded.
  // CopyOpaque cannot scale, so the sizes must match too.
  if (image.format() == QImage::Format_RGB32 && image.width() == to.Width() && image.height() == to.Height()) {
    DrawClipped(*context, to, [&](const CRect& piece) { CopyOpaque(surface, piece, image, to.TopLeft()); });
    return true;
  }
  QImage canvas(reinterpret_cast<uchar*>(surface.Row(0)), surface.Width(), surface.Height(),
                surface.Width() * qsizetype{4}, QImage::Format_ARGB32_Premultiplied);
  QPainter painter(&canvas);
  painter.setRenderHint(QPainter::SmoothPixmapTransform, style.smooth);
  // From 96 rows on, Qt uses other threads. For a small picture, waking them takes longer than drawing it.
  constexpr int kSmall = 1 << 17, kAlone = 95;
  DrawClipped(*context, to, [&](const CRect& piece) {
    // A piece of 400 x 300 is below 131072 pixels and goes in strips of 95, 95, 95 and 15 rows;
    // 1000 x 200 goes in one.
    const int rows = piece.Width() * piece.Height() < kSmall ? kAlone : piece.Height();
    for (int top = piece.top; top < piece.bottom; top += rows) {
      // Just the clip moves. The picture is placed over the whole target each time, so scaling
      // matches across strips.
      painter.setClipRect(piece.left, top, piece.Width(), std::min(rows, piece.bottom - top));
      painter.drawImage(QRect(to.left, to.top, to.Width(), to.Height()), image);
    }
  });
  return true;
}
