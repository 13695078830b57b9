// Draws many windows into one picture: first a parent, then its children above it, from the lowest to the topmost.
#pragma once

#include <QImage>
#include <QPainter>

#include "platform/window/wnd.h"

// The surface as a QImage, without copying the pixels.
QImage WrapSurface(Surface& surface);
QRegion ToQRegion(const gdi::Shape& shape);

// Draws a top-level window with the overlays above it. The painter's point 0, 0 is the window's corner.
void ComposeTopLevel(QPainter& painter, Wnd& wnd, const QRegion& area);
// The same at the desktop's scale. `area` and the painter use the desktop's pixels.
void ComposeScaled(QPainter& painter, Wnd& wnd, const QRect& area);
// Draws all windows as they lie on the screen. The painter's point 0, 0 is the corner of `area`.
void ComposeScreen(QPainter& painter, const RECT& area);
