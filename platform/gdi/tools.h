// What can be selected into a device context. All threads can use a handle; once created, only regions change.
#pragma once

#include <memory>
#include <variant>

#include "platform/gdi/dc.h"
#include "platform/gdi/shape.h"
#include "platform/gdi/surface.h"

namespace gdi {

struct Pen {
  int style = PS_SOLID, width = 1;
  COLORREF colour = 0;
};

struct Brush {
  enum Kind { kSolid, kPattern, kHollow } kind = kSolid;
  COLORREF colour = 0;
  std::shared_ptr<const Surface> pattern;
};

struct Bitmap {
  std::shared_ptr<Surface> surface;
};

constexpr int kStockBitmap = -1;  // the bitmap of a new memory context: one pixel

using Tool = std::variant<Pen, Brush, LOGFONT, Bitmap, Shape>;

HGDIOBJ AddTool(Tool tool);
std::shared_ptr<Tool> FindTool(HGDIOBJ handle);

// Null if the object was deleted or is of another kind.
template <class Kind>
std::shared_ptr<Kind> Find(HGDIOBJ handle) {
  std::shared_ptr<Tool> tool = FindTool(handle);
  Kind* found = tool ? std::get_if<Kind>(tool.get()) : nullptr;
  return found ? std::shared_ptr<Kind>(std::move(tool), found) : nullptr;
}

// 0xFFRRGGBB: what GDI draws is opaque.
constexpr uint32_t ToWord(COLORREF colour) {
  return 0xFF000000u | static_cast<uint32_t>(GetRValue(colour)) << 16 | static_cast<uint32_t>(GetGValue(colour)) << 8 |
         GetBValue(colour);
}
constexpr COLORREF ToColour(uint32_t word) {
  return RGB(word >> 16 & 0xFF, word >> 8 & 0xFF, word & 0xFF);
}

}  // namespace gdi
