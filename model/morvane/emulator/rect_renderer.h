// Draws plain shapes on the phone's screen.
#pragma once

#include "model/morvane/themedata/screen_records.h"

namespace morvane {

// Colours are texts, "255,16,32,48". Some functions take "0,0,255…" as "no colour": a square `DrawSolidRect` draws
// nothing, a square `DrawAlphaRect` gets round corners. `shape` 0 has square corners, 1 round ones; others draw
// nothing.
struct CRectRenderer {
  static void DrawOutlineRect(HDC dc, const CRect& rect, const CString& color, int shape);  // filled if `shape` is 1
  static void DrawSolidRect(HDC dc, const CRect& rect, const CString& color, int shape);

  // Blend the shape over the background, with an opacity of `percent`.
  static void DrawAlphaRect(HDC dc, const CRect& rect, const CString& color, int shape, int percent);
  static void DrawAlphaBorder(HDC dc, const CRect& rect, const CString& color, int percent);  // just outside `rect`
  static void DrawArgbFill(HDC dc, const CRect& rect, const CString& color);  // as opaque as the colour itself

  // Draws the filler's colour, or its picture, see CVQPicture. If the picture's file is missing, the fill colour is
  // used.
  static void DrawFilledArea(HDC dc, const CRect& rect, const CUIFilledArea& filler, int shape = 0);
};

// The same, but with the picture stretched over the area, see CNinePatchDrawer.
void DrawStretchedFiller(HDC dc, const CRect& rect, const CUIFilledArea& filler);
void DrawPatchFiller(HDC dc, const CRect& rect, const CUIFilledArea& filler);  // see CPatchNine

struct CLineRender {
  static void DrawLine(HDC dc, CPoint from, CPoint to, const CString& color);  // two pixels wide
};

void DrawTriangle(HDC dc, const POINT (&corners)[3], const CString& border, const CString& fill);

}  // namespace morvane
