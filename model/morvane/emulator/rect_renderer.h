// Plain shapes on the phone's screen.
#pragma once

#include "model/morvane/themedata/screen_records.h"

namespace morvane {

// Colours are texts, "255,16,32,48". One that begins with "0,0,255" means no colour where it says so. The shape 0 has
// square corners, 1 round ones; any other draws nothing.
struct CRectRenderer {
  static void DrawOutlineRect(HDC dc, const CRect& rect, const CString& color, int shape);  // filled when it is round
  static void DrawSolidRect(HDC dc, const CRect& rect, const CString& color, int shape);

  // Blended over what is there, `percent` opaque. "No colour" makes round corners.
  static void DrawAlphaRect(HDC dc, const CRect& rect, const CString& color, int shape, int percent);
  static void DrawAlphaBorder(HDC dc, const CRect& rect, const CString& color, int percent);  // just outside `rect`
  static void DrawArgbFill(HDC dc, const CRect& rect, const CString& color);  // as opaque as the colour itself

  // A picture stands in the middle, see CVQPicture. Without its file the area has its fill colour.
  static void DrawFilledArea(HDC dc, const CRect& rect, const CUIFilledArea& filler, int shape = 0);
};

// The same, but a picture is stretched over the area, see CNinePatchDrawer.
void DrawStretchedFiller(HDC dc, const CRect& rect, const CUIFilledArea& filler);
void DrawPatchFiller(HDC dc, const CRect& rect, const CUIFilledArea& filler);  // see CPatchNine

struct CLineRender {
  static void DrawLine(HDC dc, CPoint from, CPoint to, const CString& color);  // two pixels wide
};

void DrawTriangle(HDC dc, const POINT (&corners)[3], const CString& border, const CString& fill);

}  // namespace morvane
