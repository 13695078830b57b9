// The phone's scroll bar. No theme has a look for it: all of it is white.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

int GetScrollBarWidth(const PhoneSetup& phone);
void DrawScrollBar(const ScreenDrawing& screen, const CControl& control);  // at the right edge of the control

}  // namespace morvane
