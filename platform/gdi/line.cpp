// What the pen draws along a path: lines, and the outlines of rectangles and polygons.
#include <algorithm>
#include <cstdlib>

#include "platform/gdi/context.h"

using namespace gdi;

namespace {
using Path = std::vector<POINT>;  // one point for each step of the pen

// From `from` up to the pixel before `to`.
void AddLine(Path& path, POINT from, POINT to) {
  const int dx = to.x - from.x, dy = to.y - from.y;
  const int steps = std::max(std::abs(dx), std::abs(dy));
  for (int i = 0; i < steps; ++i) path.push_back({from.x + MulDiv(dx, i, steps), from.y + MulDiv(dy, i, steps)});
}

// The colour of each step. The gaps of a dotted line are transparent, unless the background is drawn.
uint32_t WordAt(const ContextState& state, size_t step) {
  const Pen& pen = *state.pen.tool;
  const size_t dash = pen.width > 1 ? 0 : pen.style == PS_DOT ? 3 : pen.style == PS_DASH ? 9 : 0;
  if (dash == 0 || step / dash % 2 == 0) return ToWord(pen.colour);
  return state.backgroundMode == OPAQUE ? ToWord(state.backgroundColour) : 0;
}

void DrawPath(Context& context, const Path& path) {
  const Pen& pen = *context.now.pen.tool;
  if (path.empty() || pen.style == PS_NULL) return;
  const int before = pen.width / 2, after = pen.width - before;  // how far the pen reaches round its point
  CRect box(path[0], path[0]);
  for (POINT at : path) {
    box.SetRect(std::min(box.left, at.x), std::min(box.top, at.y), std::max(box.right, at.x),
                std::max(box.bottom, at.y));
  }
  box.InflateRect(before, before, after, after);
  DrawClipped(context, box, [&](const CRect& piece) {
    for (size_t i = 0; i < path.size(); ++i) {
      const uint32_t word = WordAt(context.now, i);
      if (word == 0) continue;
      const POINT at = path[i];
      const CRect dot = CRect(at.x - before, at.y - before, at.x + after, at.y + after) & piece;
      for (int y = dot.top; y < dot.bottom; ++y)
        std::fill_n(context.surface->Row(y) + dot.left, std::max(dot.Width(), 0), word);
    }
  });
}

Path Around(const POINT* points, int count) {
  Path path;
  for (int i = 0; i < count; ++i) AddLine(path, points[i], points[(i + 1) % count]);
  if (path.empty() && count > 0) path.push_back(points[0]);
  return path;
}
}  // namespace

BOOL LineTo(HDC dc, int x, int y) {
  const auto context = FindContext(dc);
  if (!context) return FALSE;
  Path path;
  AddLine(path, context->ToSurface(context->now.at), context->ToSurface(POINT{x, y}));
  if (context->now.pen.tool->width > 1)
    path.push_back(context->ToSurface(POINT{x, y}));  // a wide pen covers the last point, too
  DrawPath(*context, path);
  context->now.at = {x, y};
  return TRUE;
}

BOOL Rectangle(HDC dc, int left, int top, int right, int bottom) {
  const auto context = FindContext(dc);
  if (!context) return FALSE;
  const int style = context->now.pen.tool->style;
  if (style != PS_DOT && style != PS_DASH) return RoundRect(dc, left, top, right, bottom, 0, 0);
  const CRect rect = context->ToSurface(CRect(left, top, right, bottom));
  if (rect.IsRectEmpty()) return TRUE;
  Fill(*context, rect, *context->now.brush.tool);
  const int r = rect.right - 1, b = rect.bottom - 1;
  const POINT corners[] = {{rect.left, rect.top}, {r, rect.top}, {r, b}, {rect.left, b}};
  DrawPath(*context, Around(corners, 4));
  return TRUE;
}

BOOL Polygon(HDC dc, const POINT* points, int count) {
  const auto context = FindContext(dc);
  if (!context || count < 2) return FALSE;
  Path corners;
  for (int i = 0; i < count; ++i) corners.push_back(context->ToSurface(points[i]));
  Fill(*context, Shape::Polygon(corners.data(), count), *context->now.brush.tool);
  DrawPath(*context, Around(corners.data(), count));
  return TRUE;
}
