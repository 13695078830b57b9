/*
 * Paints a tree of windows from back to front into a QPainter. `Compose` cuts the region to one
 * window and draws it directly or through a blended picture; `ComposeInside` draws the window's
 * own pixels and calls `Compose` again for its children with a smaller region. Clipping is done by
 * these regions, not by the painter. `ComposeTopLevel` starts this walk for one window, and the
 * scaled and the screen variants prepare a painter and then use it.
 */
#include "platform/qt/compose.h"

#include <ranges>

#include "platform/qt/scale.h"
#include "platform/window/window_surface.h"

namespace {
QPoint ToQPoint(POINT point) {
  return {point.x, point.y};
}

// The image only refers to the surface's memory, so the lock is held until the last rectangle is
// drawn. `corner` is where the surface's point 0, 0 lies: with a corner of 10, 20 a rectangle at
// 15, 25 takes its pixels from 5, 5.
void DrawPixels(QPainter& painter, Surface& surface, QPoint corner, const QRegion& area) {
  const std::lock_guard guard(surface.pixelLock);
  const QImage image = WrapSurface(surface);
  for (const QRect& rect : area) painter.drawImage(rect.topLeft(), image, rect.translated(-corner));
}

void Compose(QPainter& painter, const Wnd& wnd, QPoint corner, const QRegion& area);

void ComposeInside(QPainter& painter, const Wnd& wnd, QPoint corner, const QRegion& area) {
  if (wnd.surface && !wnd.surface->IsClear()) DrawPixels(painter, *wnd.surface, corner, area);
  if (wnd.children.empty()) return;
  const int border = wnd.Border();
  const CRect client = wnd.Client();
  const QPoint origin = corner + QPoint(border, border);
  // Children count from the client area's corner and must not cover the border. With a corner of
  // 10, 10 and a border of 2, a child at 5, 5 is drawn at 17, 17.
  const QRegion inside = area & QRect(origin, QSize(client.right, client.bottom));
  for (const Wnd* child : wnd.children | std::views::reverse)
    if (child->IsVisible()) Compose(painter, *child, origin + ToQPoint(child->rect.TopLeft()), inside);
}

// The window and its children are first put together in a picture of their own, which is then
// blended once. If each were blended separately, the window would show through its children.
void ComposeBlended(QPainter& painter, const Wnd& wnd, QPoint corner, const QRegion& area) {
  const QRect box = area.boundingRect();
  QImage whole(box.size(), QImage::Format_ARGB32_Premultiplied);
  // A new QImage has undefined pixels, and those in the box but outside `area` are not drawn
  // below.
  whole.fill(0);
  {
    QPainter inner(&whole);
    inner.translate(-box.topLeft());
    ComposeInside(inner, wnd, corner, area);
  }
  painter.setOpacity(wnd.alpha / 255.0);
  painter.drawImage(box.topLeft(), whole);
  painter.setOpacity(1);
}

void Compose(QPainter& painter, const Wnd& wnd, QPoint corner, const QRegion& area) {
  QRegion seen = area & QRect(corner, QSize(wnd.rect.Width(), wnd.rect.Height()));
  if (seen.isEmpty()) return;
  if (wnd.shape) seen &= ToQRegion(*wnd.shape).translated(corner);
  // An alpha of 255 needs no extra picture. For a window with a host, `Host::UpdateOpacity` passes
  // the alpha to the desktop instead.
  if (wnd.IsOverlay() && wnd.alpha < 255)
    ComposeBlended(painter, wnd, corner, seen);
  else
    ComposeInside(painter, wnd, corner, seen);
}
}  // namespace

QImage WrapSurface(Surface& surface) {
  return {reinterpret_cast<uchar*>(surface.Row(0)), surface.Width(), surface.Height(), surface.Width() * 4,
          QImage::Format_ARGB32_Premultiplied};
}

QRegion ToQRegion(const gdi::Shape& shape) {
  QRegion region;
  std::vector<QRect> rects;
  for (const CRect rect : shape.Rects()) rects.emplace_back(rect.left, rect.top, rect.Width(), rect.Height());
  // setRects expects rectangles that do not overlap, sorted from top to bottom and then from left
  // to right.
  region.setRects(rects.data(), static_cast<int>(rects.size()));
  return region;
}

void ComposeTopLevel(QPainter& painter, Wnd& wnd, const QRegion& area) {
  // Unpainted parts look like an empty dialog. Through a layered window the desktop is visible.
  const COLORREF background = GetSysColor(COLOR_BTNFACE);
  const QColor colour(GetRValue(background), GetGValue(background), GetBValue(background));
  for (const QRect& rect : area) painter.fillRect(rect, wnd.exStyle & WS_EX_LAYERED ? Qt::transparent : colour);
  Compose(painter, wnd, {}, area);

  // Overlays have places on the screen, while this painter counts from the window: an overlay at
  // 130, 240 above a window at 100, 200 is drawn at 30, 40. They are also cut to the window's
  // shape.
  const QRegion inside = wnd.shape ? area & ToQRegion(*wnd.shape) : area;
  for (const Wnd* other : TopLevelWindows() | std::views::reverse)
    if (other->IsOverlay() && other->IsVisible() && other->IsOwnedBy(wnd))
      Compose(painter, *other, ToQPoint(other->rect.TopLeft()) - ToQPoint(wnd.rect.TopLeft()), inside);
}

void ComposeScaled(QPainter& painter, Wnd& wnd, const QRect& area) {
  constexpr int kNeighbours = 2;  // the neighbours with which each pixel blends
  const CRect own = FromDesktop(area);
  // The margin gives the smooth scaling real pixels beyond the edge of `area`. A part at 10, 10
  // with a size of 20 by 20 grows to 8, 8 and 24 by 24, but not beyond the window.
  const QRect seen = QRect(own.left, own.top, own.Width(), own.Height())
                         .adjusted(-kNeighbours, -kNeighbours, kNeighbours, kNeighbours) &
                     QRect(0, 0, wnd.rect.Width(), wnd.rect.Height());
  QImage pixels(seen.size(), QImage::Format_ARGB32_Premultiplied);
  {
    QPainter inner(&pixels);
    inner.translate(-seen.topLeft());
    ComposeTopLevel(inner, wnd, seen);
  }
  painter.setRenderHint(QPainter::SmoothPixmapTransform);
  // The scale stays on the painter, so a second call with the same painter would scale twice.
  painter.scale(DesktopScale(), DesktopScale());
  painter.drawImage(seen.topLeft(), pixels);
}

void ComposeScreen(QPainter& painter, const RECT& area) {
  for (Wnd* wnd : TopLevelWindows() | std::views::reverse) {
    // `ComposeTopLevel` draws overlays together with their owner.
    if (wnd->IsOverlay() || !wnd->IsVisible() || wnd->IsMinimized()) continue;
    const QPoint corner(wnd->rect.left - area.left, wnd->rect.top - area.top);
    QRegion whole(0, 0, wnd->rect.Width(), wnd->rect.Height());
    if (wnd->shape) whole &= ToQRegion(*wnd->shape);
    painter.save();
    painter.translate(corner);
    ComposeTopLevel(painter, *wnd, whole);
    painter.restore();
  }
}
