/*
 * Keeps pens, brushes, fonts and bitmaps in one table and hands out handles to them. The creating
 * functions end in `AddTool`, and drawing code gets a tool back through `FindTool`. Stock tools
 * live in the same table but are listed separately, so that they can be found by number and
 * survive `DeleteObject`.
 */
#include "platform/gdi/tools.h"

#include <algorithm>
#include <cwchar>

#include "platform/base/handles.h"

using namespace gdi;

namespace {
HandleTable<Tool>& Tools() {
  static auto* tools = new HandleTable<Tool>(2);  // never destroyed: threads may draw until the very end
  return *tools;
}

LOGFONT StockFont() {
  LOGFONT font;
  std::wcscpy(font.lfFaceName, L"Arial");
  return font;
}

struct Stock {
  int what;
  HGDIOBJ handle;
};
// Filled once, by the first call that needs it; later calls give the same handles.
const std::vector<Stock>& StockTools() {
  static const std::vector<Stock> tools = {
      {WHITE_BRUSH, AddTool(Brush{Brush::kSolid, RGB(255, 255, 255)})},
      {LTGRAY_BRUSH, AddTool(Brush{Brush::kSolid, RGB(192, 192, 192)})},
      {GRAY_BRUSH, AddTool(Brush{Brush::kSolid, RGB(128, 128, 128)})},
      {DKGRAY_BRUSH, AddTool(Brush{Brush::kSolid, RGB(64, 64, 64)})},
      {BLACK_BRUSH, AddTool(Brush{Brush::kSolid, RGB(0, 0, 0)})},
      {NULL_BRUSH, AddTool(Brush{Brush::kHollow})},
      {WHITE_PEN, AddTool(Pen{PS_SOLID, 1, RGB(255, 255, 255)})},
      {BLACK_PEN, AddTool(Pen{PS_SOLID, 1, RGB(0, 0, 0)})},
      {NULL_PEN, AddTool(Pen{PS_NULL})},
      {SYSTEM_FONT, AddTool(StockFont())},
      {DEFAULT_GUI_FONT, AddTool(StockFont())},
      {kStockBitmap, AddTool(Bitmap{std::make_shared<Surface>(1, 1)})},
  };
  return tools;
}

// Without a target it tells the size needed. A buffer that is too small gets nothing written and
// yields 0.
template <class Description>
int Describe(const Description& description, int size, void* target) {
  if (!target) return sizeof(Description);
  if (size < static_cast<int>(sizeof(Description))) return 0;
  *static_cast<Description*>(target) = description;
  return sizeof(Description);
}
}  // namespace

HGDIOBJ gdi::AddTool(Tool tool) {
  return Tools().Add(std::make_shared<Tool>(std::move(tool)));
}
// The pointer shares ownership, so a tool in use outlives the removal of its handle.
std::shared_ptr<Tool> gdi::FindTool(HGDIOBJ handle) {
  return Tools().Find(handle);
}

HGDIOBJ GetStockObject(int what) {
  for (const Stock& stock : StockTools())
    if (stock.what == what) return stock.handle;
  return nullptr;
}

BOOL DeleteObject(HGDIOBJ object) {
  // Deleting a stock tool reports success but leaves it in place for its other users.
  for (const Stock& stock : StockTools())
    if (stock.handle == object) return TRUE;
  return Tools().Remove(object) != nullptr;
}

HPEN CreatePen(int style, int width, COLORREF colour) {
  // A width of 0 or less becomes 1.
  return static_cast<HPEN>(AddTool(Pen{style, std::max(width, 1), colour}));
}
HBRUSH CreateSolidBrush(COLORREF colour) {
  return static_cast<HBRUSH>(AddTool(Brush{Brush::kSolid, colour}));
}
HBRUSH CreatePatternBrush(HBITMAP bitmap) {
  const auto found = Find<Bitmap>(bitmap);
  if (!found || found->surface->Width() == 0 || found->surface->Height() == 0) return nullptr;
  // The brush gets its own copy of the pixels, so later drawing on the bitmap doesn't change it.
  return static_cast<HBRUSH>(AddTool(Brush{Brush::kPattern, 0, std::make_shared<Surface>(*found->surface)}));
}
HFONT CreateFontIndirect(const LOGFONT* font) {
  return font ? static_cast<HFONT>(AddTool(*font)) : nullptr;
}

int GetObject(HGDIOBJ object, int size, void* description) {
  // Only fonts and bitmaps can be described; pens and brushes give 0.
  if (const auto font = Find<LOGFONT>(object)) return Describe(*font, size, description);
  const auto bitmap = Find<Bitmap>(object);
  if (!bitmap) return 0;
  Surface& surface = *bitmap->surface;
  BITMAP result;
  result.bmWidth = surface.Width();
  result.bmHeight = surface.Height();
  result.bmWidthBytes = surface.Width() * 4;
  // Points at the live pixels, not at a copy, and is valid only as long as the surface exists.
  result.bmBits = surface.Row(0);
  return Describe(result, size, description);
}
