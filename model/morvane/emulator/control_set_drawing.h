// Draws control sets of the common kind, of which most screens consist, and those of the lock screen.
#pragma once

#include <initializer_list>

#include "model/morvane/themedata/drawing_state.h"

namespace morvane {

// First the colour regions, then the pictures, the controls and the texts. The selected part gets a red frame. Without
// `statusBar` the status bar's picture and texts are not drawn.
void DrawControlSet(HDC dc, const CControlSet& set, bool statusBar, const Selection& selection);

// Draws a one-pixel frame at each of these distances outside `rect`; negative ones lie inside.
void DrawRedFrames(HDC dc, const CRect& rect, std::initializer_list<int> distances);

}  // namespace morvane
