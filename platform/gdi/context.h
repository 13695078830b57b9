// What a device context consists of, for the functions that draw on it.
#pragma once

#include <optional>

#include "platform/gdi/tools.h"

namespace gdi {

template <class Kind>
struct Selected {
  HGDIOBJ handle = nullptr;
  std::shared_ptr<const Kind> tool;  // stays alive while it is selected
};

// What SaveDC stores.
struct ContextState {
  Selected<Pen> pen;
  Selected<Brush> brush;
  Selected<LOGFONT> font;
  HGDIOBJ bitmap = nullptr;
  COLORREF textColour = RGB(0, 0, 0), backgroundColour = RGB(255, 255, 255);
  int backgroundMode = OPAQUE, stretchMode = BLACKONWHITE;
  POINT viewport, window;
  POINT at;                      // where the next line begins
  std::optional<Shape> ownClip;  // in device coordinates
};

class Context {
 public:
  Context(std::shared_ptr<Surface> surface, POINT origin, Shape limit);

  std::shared_ptr<Surface> surface;
  POINT origin;  // of the device coordinates on the surface
  Shape limit;   // in the surface's pixels; nothing outside ever changes
  ContextState now;
  std::vector<ContextState> saved;

  // Convert the caller's coordinates to those of the surface, or of the device.
  CPoint ToSurface(POINT point) const;
  CRect ToSurface(const RECT& rect) const;
  CPoint ToDevice(POINT point) const;

  // The pixels that may change now.
  const Shape& Clip() const { return clip_; }
  void UpdateClip();

 private:
  Shape clip_;
};

std::shared_ptr<Context> FindContext(HDC dc);

// Calls `draw` with each piece of `area` (in the surface's pixels) that may change, then notifies the surface.
template <class Draw>
void DrawClipped(Context& context, const RECT& area, Draw draw) {
  CRect touched;
  {
    const std::lock_guard guard(context.surface->pixelLock);
    for (const RECT& clip : context.Clip().Rects()) {
      CRect piece;
      if (!piece.IntersectRect(&clip, &area)) continue;
      draw(piece);
      touched = touched | piece;
    }
  }
  if (!touched.IsRectEmpty()) context.surface->OnChanged(touched);
}

// These fill a shape or a rectangle, given in the surface's pixels.
void Fill(Context& context, const Shape& shape, const Brush& brush);
void Fill(Context& context, const RECT& rect, const Brush& brush);
uint32_t BrushWord(const Context& context, const Brush& brush, POINT at);  // the colour of the brush at this pixel

// Inverts a band along the edges of `rect` where `brush` is white; without a brush every other pixel. The second call
// restores what was there.
void InvertFrame(HDC dc, const RECT& rect, SIZE size, HBRUSH brush = nullptr);

}  // namespace gdi
