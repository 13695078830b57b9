// What lies below everything else on a screen, and below a popup.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

// Nothing once a popup has brought a ground of its own.
void DrawScreenBackground(const ScreenDrawing& screen, const CControl& control);
// The picture at `position`, or the one that the theme has instead. That one can replace the grounds of later screens.
void DrawPopupBackground(ScreenDrawing& screen, const CControl& control, int position, bool replacesLaterOnes);

}  // namespace morvane
