// Draws frames and backgrounds of the skin: nine-patches that fill any size.
#pragma once

#include "platform/classes/wnd.h"

namespace morvane {

void DrawFrame(HDC dc, UINT picture, const CRect& place);
// Handles WM_PAINT completely. `margins` stay empty at the window's edges.
void PaintFrame(CWnd* window, UINT picture, const CRect& margins = {});

}  // namespace morvane
