// Frames and grounds of the skin: nine-patches that fill any size.
#pragma once

#include "platform/classes/wnd.h"

namespace morvane {

void DrawFrame(HDC dc, UINT picture, const CRect& place);
// The whole answer to WM_PAINT. `margins` are left out at the window's edges.
void PaintFrame(CWnd* window, UINT picture, const CRect& margins = {});

}  // namespace morvane
