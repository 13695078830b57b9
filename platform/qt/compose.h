// Puts the pixels of many windows together: first a parent, then its children above it, from the lowest to the topmost.
#pragma once

#include <QImage>
#include <QPainter>

#include "platform/window/wnd.h"

// The surface as a picture, without a copy.
QImage WrapSurface(Surface& surface);
QRegion ToQRegion(const gdi::Shape& shape);

// A top-level window with the overlays above it. The painter's point 0, 0 is the window's corner.
void ComposeTopLevel(QPainter& painter, Wnd& wnd, const QRegion& area);
// The same, enlarged as the desktop wants it. `area` and the painter count in the desktop's pixels.
void ComposeScaled(QPainter& painter, Wnd& wnd, const QRect& area);
// All windows, as they lie on the screen. The painter's point 0, 0 is the corner of `area`.
void ComposeScreen(QPainter& painter, const RECT& area);
