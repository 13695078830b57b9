// Regions: sets of pixels made of rectangles.
#pragma once

#include "platform/base/geometry.h"

enum : int { RGN_AND = 1, RGN_OR = 2, RGN_XOR = 3, RGN_DIFF = 4, RGN_COPY = 5 };
enum : int { ALTERNATE = 1, WINDING = 2 };
enum : int { ERROR_REGION = 0, NULLREGION = 1, SIMPLEREGION = 2, COMPLEXREGION = 3 };

HRGN CreateRectRgn(int left, int top, int right, int bottom);
HRGN CreateRectRgnIndirect(const RECT* rect);
// Without the last column and row: code that rounds windows relies on that.
HRGN CreateRoundRectRgn(int left, int top, int right, int bottom, int widthOfCorner, int heightOfCorner);
HRGN CreatePolygonRgn(const POINT* points, int count, int fillMode);
int CombineRgn(HRGN target, HRGN a, HRGN b, int mode);
