// Draws a numbered bitmap of the module at the upper left corner of `place`, and cuts off what does not fit.
#pragma once

#include "platform/base/geometry.h"
#include "platform/gdi/dc.h"

namespace morvane {

void DrawBitmap(HDC dc, const CRect& place, UINT number);

}  // namespace morvane
