// Edges that look raised or sunken.
#include "platform/gdi/dc.h"
#include "platform/gdi/metrics.h"

namespace {
// One line along each wanted side; `rect` then lies inside them.
void DrawSides(HDC dc, CRect& rect, int topLeft, int bottomRight, UINT sides) {
  // All lines are taken from the rectangle before it shrinks. Right and bottom come last, so the
  // top right and bottom left corners get their colour if the adjoining sides are drawn.
  const struct {
    UINT side;
    int colour;
    CRect line;
  } lines[] = {
      {BF_LEFT, topLeft, CRect(rect.left, rect.top, rect.left + 1, rect.bottom)},
      {BF_TOP, topLeft, CRect(rect.left, rect.top, rect.right, rect.top + 1)},
      {BF_RIGHT, bottomRight, CRect(rect.right - 1, rect.top, rect.right, rect.bottom)},
      {BF_BOTTOM, bottomRight, CRect(rect.left, rect.bottom - 1, rect.right, rect.bottom)},
  };
  for (const auto& line : lines) {
    if (!(sides & line.side)) continue;
    const HBRUSH brush = CreateSolidBrush(GetSysColor(line.colour));
    FillRect(dc, line.line, brush);
    DeleteObject(brush);
  }
  // Only sides that were drawn move inwards; along the others, the next band still reaches the
  // edge.
  rect.DeflateRect(sides & BF_LEFT ? 1 : 0, sides & BF_TOP ? 1 : 0, sides & BF_RIGHT ? 1 : 0,
                   sides & BF_BOTTOM ? 1 : 0);
}
}  // namespace

BOOL DrawEdge(HDC dc, RECT* rect, UINT edge, UINT flags) {
  // Outer bands stand before inner ones, because each call shrinks `inside` for the next. With an
  // outer and an inner band on all sides, a rectangle from 0 to 20 keeps 2 to 18 for the middle.
  const struct {
    UINT edge;
    int topLeft, bottomRight;
  } bands[] = {
      {BDR_RAISEDOUTER, COLOR_3DLIGHT, COLOR_3DDKSHADOW},
      {BDR_SUNKENOUTER, COLOR_BTNSHADOW, COLOR_BTNHIGHLIGHT},
      {BDR_RAISEDINNER, COLOR_BTNHIGHLIGHT, COLOR_BTNSHADOW},
      {BDR_SUNKENINNER, COLOR_3DDKSHADOW, COLOR_3DLIGHT},
  };
  CRect inside = *rect;
  for (const auto& band : bands)
    if (edge & band.edge) DrawSides(dc, inside, band.topLeft, band.bottomRight, flags);
  if (flags & BF_MIDDLE) {
    const HBRUSH brush = CreateSolidBrush(GetSysColor(COLOR_BTNFACE));
    FillRect(dc, inside, brush);
    DeleteObject(brush);
  }
  if (flags & BF_ADJUST) *rect = inside;
  return TRUE;
}
