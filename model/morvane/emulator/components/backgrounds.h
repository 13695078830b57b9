// The backgrounds of a screen and of a popup.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

// Draws nothing while `ScreenDrawing::popupBackground` is set.
void DrawScreenBackground(const ScreenDrawing& screen, const CControl& control);
// Draws the control's picture at `position`, or the theme's picture for it. If `replacesLaterOnes` is true, the theme's
// picture also hides the backgrounds of later screens.
void DrawPopupBackground(ScreenDrawing& screen, const CControl& control, int position, bool replacesLaterOnes);

}  // namespace morvane
