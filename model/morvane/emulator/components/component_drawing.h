// Draws one control of the phone's screen, by its type and the kind of its set. One that is unknown there, or that the
// theme has no look for, mostly draws nothing.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

void DrawBaseControl(ScreenDrawing& screen, const CControl& control);         // bars, grounds, buttons, icons
void DrawBasicControl(const ScreenDrawing& screen, const CControl& control);  // texts and pictures
void DrawMenuControl(ScreenDrawing& screen, const CControl& control);
void DrawInputControl(const ScreenDrawing& screen, const CControl& control);
void DrawBarControl(ScreenDrawing& screen, const CControl& control);

}  // namespace morvane
