// Draws controls that consist only of a picture or a filler of the theme: most backgrounds, buttons and icons.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

// Draws nothing for all other controls, and for a state that the phone does not show.
void DrawThemeLook(const ScreenDrawing& screen, const CControl& control);

}  // namespace morvane
