// Titles and tabs at the top of the phone's screens.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

void DrawTitle(ScreenDrawing& screen, const CControl& control);
void DrawTabTitle(ScreenDrawing& screen, const CControl& control);
void DrawCascadeTitle(const ScreenDrawing& screen, const CControl& control);
void DrawCalendarTitle(const ScreenDrawing& screen, const CControl& control);       // year and month
void DrawLunarCalendarTitle(const ScreenDrawing& screen, const CControl& control);  // today in the lunar calendar

// The pictures of a row of tabs, and the text of the current one: beside its picture when there are seven (1).
void DrawTabs(ScreenDrawing& screen, const CControl& control, int count);
void DrawTabIcons(const ScreenDrawing& screen, const CControl& control, CPoint first, int step);

// The number of the current item, at the right end of the last title. Nothing before there is one.
void DrawShortcut(const ScreenDrawing& screen, const wchar_t* colorKey);

}  // namespace morvane
