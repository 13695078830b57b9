// Titles and tabs at the top of the phone's screens.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

void DrawTitle(ScreenDrawing& screen, const CControl& control);
void DrawTabTitle(ScreenDrawing& screen, const CControl& control);
void DrawCascadeTitle(const ScreenDrawing& screen, const CControl& control);
void DrawCalendarTitle(const ScreenDrawing& screen, const CControl& control);       // year and month
void DrawLunarCalendarTitle(const ScreenDrawing& screen, const CControl& control);  // today in the lunar calendar

// Draws the tabs' pictures and the first text: at the right if `count` is 1, which stands for seven tabs, else at the
// bottom.
void DrawTabs(ScreenDrawing& screen, const CControl& control, int count);
// Draws the icons of a row of tabs: the first one at `first` in the control, the others `step` pixels apart.
void DrawTabIcons(const ScreenDrawing& screen, const CControl& control, CPoint first, int step);

// Draws the number of the current item at the right end of the last title, if there was one.
void DrawShortcut(const ScreenDrawing& screen, const wchar_t* colorKey);

}  // namespace morvane
