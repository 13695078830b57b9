// The bar with three soft keys at the bottom of the phone's screens.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

// A key is drawn if the control has a text or a picture for it.
void DrawButtonBar(const ScreenDrawing& screen, const CControl& control);

}  // namespace morvane
