// Menus as lists and as grids. They fill the whole screen; parts without a colour in the theme are white.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

void DrawListMenu(const ScreenDrawing& screen, const CControl& control);
void DrawInlineListMenu(const ScreenDrawing& screen, const CControl& control);
void DrawListSubMenu(const ScreenDrawing& screen, const CControl& control, int selectedIndex);  // two lines a row
void DrawUnitConversion(const ScreenDrawing& screen, const CControl& control);

// The launcher's icons: `DrawMatrixMenu` draws the first page, `DrawPageMenu` the second, `DrawThirdMenu` a folder.
void DrawMatrixMenu(ScreenDrawing& screen, const CControl& control);  // scrolls to the selected icon
void DrawPageMenu(const ScreenDrawing& screen, const CControl& control);
void DrawThirdMenu(const ScreenDrawing& screen, const CControl& control);
void DrawLandMainMenu(const ScreenDrawing& screen, const CControl& control);
void DrawMatrixSubMenu(const ScreenDrawing& screen, const CControl& control);  // texts only

}  // namespace morvane
