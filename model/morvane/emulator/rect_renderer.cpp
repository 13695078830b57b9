/*
 * Draws rectangles, lines, triangles and fillers with colours given as text. Opaque shapes are
 * drawn by GDI directly on the target; partly transparent ones are drawn on a copy of the
 * background and blended back, or filled by GDI+. For a filler, flags within its type text choose
 * between colour and bitmap. Selected pens and brushes are always replaced by the former ones
 * before they are destroyed.
 */
#include "model/morvane/emulator/rect_renderer.h"

#include "controls/base/nine_patch.h"
#include "model/morvane/pictures/nine_patch_drawer.h"
#include "model/morvane/pictures/vq_picture.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/files/files.h"
#include "platform/gdi/objects.h"
#include "platform/picture/gdiplus.h"
#include "platform/picture/image.h"

namespace morvane {
namespace {

// Callers pass these as plain numbers. With any other value the outline and solid functions draw
// nothing.
enum Shape : int { kSquare, kRound };

COLORREF ToColor(const CString& text) {
  return CStringHelper::StringToColor(text);
}

bool IsNoColor(const CString& color) {
  constexpr std::wstring_view kMark = L"0,0,255";
  // Only the beginning is compared, so further components after the mark make no difference. A
  // text shorter than the mark never matches.
  return color.compare(0, kMark.size(), kMark) == 0;
}

void Fill(HDC dc, const CRect& rect, const CString& color) {
  FillRect(dc, &rect, CBrush(ToColor(color)));
}

void Frame(HDC dc, const CRect& rect, const CString& color) {
  FrameRect(dc, &rect, CBrush(ToColor(color)));
}

void FillRound(HDC dc, const CRect& rect, const CString& fill, const CString& border, CSize corner) {
  const CPen pen(PS_SOLID, 1, ToColor(border));
  const CBrush brush(ToColor(fill));
  // Saved before anything is selected, so RestoreDC brings back the former pen and brush together.
  const int saved = SaveDC(dc);
  SelectObject(dc, HPEN(pen));
  SelectObject(dc, HBRUSH(brush));
  RoundRect(dc, rect.left, rect.top, rect.right, rect.bottom, corner.cx, corner.cy);
  RestoreDC(dc, saved);
}

void FillRound(HDC dc, const CRect& rect, const CString& color) {
  // A rectangle of 50 by 60 gets corner ellipses of 10 by 10. The absolute values keep them
  // positive if the edges are swapped.
  FillRound(dc, rect, color, color, {std::abs(rect.Width()) / 5, std::abs(rect.Height()) / 6});
}

bool Has(const CUIFilledArea& filler, const wchar_t* flag) {
  return filler.type.Find(flag) >= 0;
}

bool IsColored(const CUIFilledArea& filler) {
  return Has(filler, L"UI_FILLED_AREA_TYPE_COLOR");
}

}  // namespace

// The round shape is filled as well, with its border in the same colour.
void CRectRenderer::DrawOutlineRect(HDC dc, const CRect& rect, const CString& color, int shape) {
  if (shape == kSquare) Frame(dc, rect, color);
  if (shape == kRound) FillRound(dc, rect, color);
}

void CRectRenderer::DrawSolidRect(HDC dc, const CRect& rect, const CString& color, int shape) {
  if (shape == kSquare && !IsNoColor(color)) Fill(dc, rect, color);
  if (shape == kRound) FillRound(dc, rect, color);
}

void CRectRenderer::DrawAlphaRect(HDC dc, const CRect& rect, const CString& color, int shape, int percent) {
  CImage layer;
  if (percent <= 0 || !layer.Create(rect.Width(), rect.Height(), 24)) return;
  // The layer has its own origin, so the shape is drawn at (0, 0) and only the copying and
  // blending use the place in `dc`.
  const CRect area(CPoint(), rect.Size());
  const HDC layerDc = layer.GetDC();
  // Where the shape does not cover the background, the background is blended with itself.
  BitBlt(layerDc, 0, 0, area.Width(), area.Height(), dc, rect.left, rect.top, SRCCOPY);
  if (shape == kRound || (shape == kSquare && IsNoColor(color))) {
    FillRound(layerDc, area, color);
  } else if (shape == kSquare) {
    Fill(layerDc, area, color);
  }
  layer.ReleaseDC();
  // 1 % gives 2 and 50 % gives 127. `percent` must not exceed 100, or the value may no longer fit
  // into a byte.
  layer.AlphaBlend(dc, rect.left, rect.top, static_cast<BYTE>((percent * 255 - 1) / 100));  // 100 % is 254
}

void CRectRenderer::DrawAlphaBorder(HDC dc, const CRect& rect, const CString& color, int percent) {
  const auto [left, top, right, bottom] = static_cast<const RECT&>(rect);
  // The four bands lie just outside `rect` and follow each other around it, each taking one
  // corner. None overlap, since a pixel blended twice would look stronger. For a rectangle from 10
  // to 20 the top band covers the columns 9 to 19 and the right one begins at column 20, row 9.
  for (const CRect& band : {CRect(left - 1, top - 1, right, top), CRect(right, top - 1, right + 1, bottom),
                            CRect(left, bottom, right + 1, bottom + 1), CRect(left - 1, top, left, bottom + 1)}) {
    DrawAlphaRect(dc, band, color, kSquare, percent);
  }
}

void CRectRenderer::DrawArgbFill(HDC dc, const CRect& rect, const CString& color) {
  int alpha = 0;
  const COLORREF rgb = CStringHelper::ArgbStringToColor(color, &alpha);
  // A GDI brush ignores alpha, hence GDI+. The channels are taken out one by one because COLORREF
  // keeps red in the lowest byte, unlike GDI+ colours.
  const Gdiplus::SolidBrush brush({static_cast<BYTE>(alpha), GetRValue(rgb), GetGValue(rgb), GetBValue(rgb)});
  Gdiplus::Graphics(dc).FillRectangle(&brush, rect.left, rect.top, rect.Width(), rect.Height());
}

// The colour flag wins if both flags are set; with neither of them nothing is drawn, not even the
// border. The shape matters only for colours, as bitmaps are always rectangular.
void CRectRenderer::DrawFilledArea(HDC dc, const CRect& rect, const CUIFilledArea& filler, int shape) {
  const bool bordered = Has(filler, L"UI_FILLED_AREA_SINGLE_BORDER");
  if (IsColored(filler)) {
    // Without a border flag the outline is still drawn, but in the fill colour, so it cannot be
    // seen.
    const CString& border = bordered ? filler.borderColor : filler.fillColor;
    if (shape == kRound) FillRound(dc, rect, filler.fillColor, border, {10, 8});
    if (shape != kSquare) return;
    Fill(dc, rect, filler.fillColor);
    Frame(dc, rect, border);
  } else if (Has(filler, L"UI_FILLED_AREA_TYPE_BITMAP")) {
    if (PathFileExists(filler.bitmapPath)) {
      CVQPicture::DrawImageFile(dc, rect, filler.bitmapPath);
    } else {
      // The fill colour stands in for a bitmap that does not exist.
      Fill(dc, rect, filler.fillColor);
    }
    if (bordered) Frame(dc, rect, filler.borderColor);
  }
}

// Any filler without the colour flag is taken as a nine-patch picture; the bitmap flag is not
// asked for. DrawPatchFiller differs only in the drawer it uses for the picture.
void DrawStretchedFiller(HDC dc, const CRect& rect, const CUIFilledArea& filler) {
  if (IsColored(filler)) return CRectRenderer::DrawFilledArea(dc, rect, filler);
  CNinePatchDrawer::DrawFile(dc, filler.bitmapPath, rect);
}

void DrawPatchFiller(HDC dc, const CRect& rect, const CUIFilledArea& filler) {
  if (IsColored(filler)) return CRectRenderer::DrawFilledArea(dc, rect, filler);
  controls::CPatchNine::DrawPatchNinePng(dc, filler.bitmapPath, rect);
}

void CLineRender::DrawLine(HDC dc, CPoint from, CPoint to, const CString& color) {
  const CPen pen(PS_SOLID, 2, ToColor(color));
  const HGDIOBJ former = SelectObject(dc, HPEN(pen));
  MoveToEx(dc, from.x, from.y, nullptr);
  LineTo(dc, to.x, to.y);
  // Puts the former pen back before `pen` is destroyed.
  SelectObject(dc, former);
}

// The reference to an array of three makes the compiler reject any other number of corners.
// Polygon closes the outline from the last corner to the first.
void DrawTriangle(HDC dc, const POINT (&corners)[3], const CString& border, const CString& fill) {
  const CPen pen(PS_SOLID, 1, ToColor(border));
  const CBrush brush(ToColor(fill));
  const int saved = SaveDC(dc);
  SelectObject(dc, HPEN(pen));
  SelectObject(dc, HBRUSH(brush));
  Polygon(dc, corners, 3);
  RestoreDC(dc, saved);
}

}  // namespace morvane
