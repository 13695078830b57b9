// Control sets of the lock screen and of the common kind: what most screens are made of.
#pragma once

#include <initializer_list>

#include "model/morvane/themedata/drawing_state.h"

namespace morvane {

// First the colour regions, then the pictures, the controls and the texts. What is selected gets a red frame. Without
// `statusBar` its picture and texts are left out.
void DrawControlSet(HDC dc, const CControlSet& set, bool statusBar, const Selection& selection);

// One pixel wide, and that far outside `rect` (negative: inside).
void DrawRedFrames(HDC dc, const CRect& rect, std::initializer_list<int> distances);

}  // namespace morvane
