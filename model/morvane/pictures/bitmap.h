// Draws a numbered bitmap of the module, from its upper left corner on: one that is larger than `place` is cut off.
#pragma once

#include "platform/base/geometry.h"
#include "platform/gdi/dc.h"

namespace morvane {

void DrawBitmap(HDC dc, const CRect& place, UINT number);

}  // namespace morvane
