// Draws one control of the phone's screen, by its type and the kind of its set. Draws nothing for most types that
// belong to another set, or that the theme has no item for.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

void DrawBaseControl(ScreenDrawing& screen, const CControl& control);         // bars, backgrounds, buttons, icons
void DrawBasicControl(const ScreenDrawing& screen, const CControl& control);  // texts and pictures
void DrawMenuControl(ScreenDrawing& screen, const CControl& control);
void DrawInputControl(const ScreenDrawing& screen, const CControl& control);
void DrawBarControl(ScreenDrawing& screen, const CControl& control);

}  // namespace morvane
