// Copies from one context to another, and the raster operations that go with them.
#include <algorithm>
#include <typeinfo>

#include "platform/gdi/context.h"
#include "platform/gdi/paint.h"

using namespace gdi;

namespace {
// The part of `area` that `context` has pixels for.
CRect Existing(const Context& context, const CRect& area) {
  // Cutting to the surface comes first because rows are then addressed by plain pointers, which
  // check no bounds.
  return area & CRect(0, 0, context.surface->Width(), context.surface->Height());
}

// What is copied: `part` of `pixels`. A bitmap is read in place; the visible pixels of a window, or of the target
// itself, are copied first.
struct Source {
  // `part` starts in the coordinates of the source surface. If the pixels are copied, it is moved
  // so that the top left pixel of the copy is (0, 0).
  Source(const Context& from, const CRect& area, const Context& to) : part(area) {
    const Surface& owner = *from.surface;
    // The type must be exactly Surface: a derived class is copied first. So is a surface that is
    // also the target, since its pixels would change while they are being read.
    const bool inPlace = typeid(owner) == typeid(Surface) && from.surface != to.surface;
    if (!inPlace) {
      const CRect existing = Existing(from, area);
      from.surface->Read(existing, copy);
      // Only existing pixels were read, so their corner is the new zero. If `area` begins at −5,
      // `existing` begins at 0 and `part` still begins at −5. A caller that has not cut its area
      // must therefore expect a part that reaches beyond the pixels.
      part.OffsetRect(-existing.left, -existing.top);
    }
    const Surface& surface = inPlace ? owner : copy;
    // The view owns nothing. It points into the source surface or into the member `copy`, so it
    // must not outlive either.
    pixels = {surface.Row(0), surface.Width(), surface.Height(), surface.Width()};
  }

  PixelView pixels;
  CRect part;
  Surface copy{0, 0};
};

// Inverts the colours of a pixel; a second call restores them. Opaque pixels stay opaque, and a transparent one becomes
// nearly opaque white.
uint32_t Invert(uint32_t word, uint32_t by) {
  // The general formula below would turn 0 into 0 again, and nothing would be seen. These two
  // words are therefore exchanged for each other.
  constexpr uint32_t kTransparent = 0, kInvertedTransparent = 0xFEFEFEFE;
  by &= 0xFFFFFF;
  // The top byte of `by` was cleared above, so the exclusive or leaves alpha at 0xFF.
  if (word >> 24 == 0xFF) return word ^ by;
  if (by == 0) return word;
  if (word == kTransparent) return kInvertedTransparent;
  if (word == kInvertedTransparent) return kTransparent;
  const uint32_t alpha = word >> 24;
  // Each colour becomes alpha minus colour, and alpha itself is kept: 0x80402010 becomes
  // 0x80406070. No byte borrows from the next as long as no colour exceeds alpha. Here `by` no
  // longer matters, except that it is not zero.
  return (alpha * 0x01010101u) - (word & 0xFFFFFF);
}

uint32_t Combine(DWORD operation, uint32_t target, uint32_t source) {
  switch (operation) {
    case SRCCOPY:
    case PATCOPY:
      return source | 0xFF000000u;
    case SRCPAINT:
      return target | source | 0xFF000000u;
    case SRCAND:
      return (target & source) | 0xFF000000u;
    case SRCINVERT:
    case PATINVERT:
      return Invert(target, source);
    case DSTINVERT:
      return Invert(target, 0xFFFFFF);
    case BLACKNESS:
      return 0xFF000000u;
    case WHITENESS:
      return 0xFFFFFFFFu;
  }
  // An operation that is not listed leaves the pixel as it was.
  return target;
}

// Source has already copied the pixels if both contexts share a surface, so writing to `target`
// does not alter what is still to be read from `source`.
void CombineRow(DWORD operation, uint32_t* target, const uint32_t* source, int count) {
  if (operation == SRCCOPY) {  // the usual case has a loop of its own, since it must be fast
    std::transform(source, source + count, target, [](uint32_t word) { return word | 0xFF000000u; });
  } else {
    for (int i = 0; i < count; ++i) target[i] = Combine(operation, target[i], source[i]);
  }
}

BOOL Stretch(HDC dc, const CRect& target, HDC source, const CRect& logical, PaintStyle style) {
  const auto from = FindContext(source), to = FindContext(dc);
  if (!from || !to) return FALSE;
  // The area is passed on uncut, since cutting it here would change the scale. Only an area
  // without any existing pixel ends the call early, and that counts as success.
  const CRect area = from->ToSurface(logical);
  if (Existing(*from, area).IsRectEmpty()) return TRUE;
  const Source copied(*from, area, *to);
  return PaintPixels(dc, target, copied.pixels, copied.part, style);
}
}  // namespace

BOOL BitBlt(HDC dc, int x, int y, int width, int height, HDC source, int sourceX, int sourceY, DWORD operation) {
  const auto from = FindContext(source), to = FindContext(dc);
  // Operations such as BLACKNESS need no source, so PatBlt does the work then, and also checks
  // `dc`.
  if (!from) return PatBlt(dc, x, y, width, height, operation);
  if (!to) return FALSE;

  // Both areas are reduced to what the source has and the target may change.
  const CSize shift = from->ToSurface(POINT{sourceX, sourceY}) - to->ToSurface(POINT{x, y});
  const CRect target = to->ToSurface(CRect(x, y, x + width, y + height)) & CRect(to->Clip().Box());
  // `shift` leads from target to source. With a source at 10 and a target at 100 it is −90; if the
  // clip begins at 120, the area begins at 30.
  const CRect area = Existing(*from, target + CPoint(shift.cx, shift.cy));
  if (area.IsRectEmpty()) return TRUE;
  const Source copied(*from, area, *to);

  // Shifted back, this is smaller than `target` wherever the source had no pixels; the rest stays
  // untouched.
  const CRect place = area + CPoint(-shift.cx, -shift.cy);
  DrawClipped(*to, place, [&](const CRect& piece) {
    for (int row = piece.top; row < piece.bottom; ++row) {
      // `in` is offset so that it can be indexed with target columns. If `place` begins at 120 and
      // `part` at 30, column 125 reads column 35.
      const uint32_t* in = copied.pixels.Row(copied.part.top + row - place.top) + copied.part.left - place.left;
      CombineRow(operation, to->surface->Row(row) + piece.left, in + piece.left, piece.Width());
    }
  });
  return TRUE;
}

BOOL StretchBlt(HDC dc, int x, int y, int width, int height, HDC source, int sourceX, int sourceY, int sourceWidth,
                int sourceHeight, DWORD operation) {
  // Without scaling, BitBlt can do every operation; with it, only SRCCOPY is accepted.
  if (width == sourceWidth && height == sourceHeight)
    return BitBlt(dc, x, y, width, height, source, sourceX, sourceY, operation);
  const auto to = FindContext(dc);
  if (!to || operation != SRCCOPY) return FALSE;
  return Stretch(dc, CRect(x, y, x + width, y + height), source,
                 CRect(sourceX, sourceY, sourceX + sourceWidth, sourceY + sourceHeight),
                 {Alpha::kIgnored, to->now.stretchMode == HALFTONE});
}

BOOL AlphaBlend(HDC dc, int x, int y, int width, int height, HDC source, int sourceX, int sourceY, int sourceWidth,
                int sourceHeight, BLENDFUNCTION blend) {
  // Always asks for what StretchBlt requests only in HALFTONE mode, whatever the mode of `dc`.
  // BlendOp and BlendFlags are not looked at.
  return Stretch(
      dc, CRect(x, y, x + width, y + height), source,
      CRect(sourceX, sourceY, sourceX + sourceWidth, sourceY + sourceHeight),
      {blend.AlphaFormat == AC_SRC_ALPHA ? Alpha::kPremultiplied : Alpha::kIgnored, true, blend.SourceConstantAlpha});
}

BOOL PatBlt(HDC dc, int x, int y, int width, int height, DWORD operation) {
  const auto context = FindContext(dc);
  if (!context) return FALSE;
  const CRect rect = context->ToSurface(CRect(x, y, x + width, y + height)) & CRect(context->Clip().Box());
  const Brush& brush = *context->now.brush.tool;
  // Fill paints solid colours a row at a time and skips hollow brushes.
  if (operation == PATCOPY) return Fill(*context, rect, brush), TRUE;
  // Without this, BrushWord would supply the colour field of the hollow brush, and pixels would be
  // inverted by it.
  if (brush.kind == Brush::kHollow && operation == PATINVERT) return TRUE;
  DrawClipped(*context, rect, [&](const CRect& piece) {
    for (int row = piece.top; row < piece.bottom; ++row) {
      uint32_t* out = context->surface->Row(row);
      for (int i = piece.left; i < piece.right; ++i)
        out[i] = Combine(operation, out[i], BrushWord(*context, brush, {i, row}));
    }
  });
  return TRUE;
}

COLORREF SetPixel(HDC dc, int x, int y, COLORREF colour) {
  const auto context = FindContext(dc);
  if (!context) return CLR_INVALID;
  const CPoint at = context->ToSurface(POINT{x, y});
  // Checked before the surface is touched, so a point outside the clip is neither written nor
  // addressed.
  if (!context->Clip().Contains(at)) return CLR_INVALID;
  Fill(*context, CRect(at, CSize(1, 1)), Brush{Brush::kSolid, colour});
  return colour;
}

COLORREF GetPixel(HDC dc, int x, int y) {
  const auto context = FindContext(dc);
  if (!context) return CLR_INVALID;
  const CPoint at = context->ToSurface(POINT{x, y});
  if (!context->Clip().Contains(at)) return CLR_INVALID;
  Surface pixel(1, 1);
  context->surface->Read(CRect(at, CSize(1, 1)), pixel);
  return ToColour(*pixel.Row(0));
}
