// The current month as a sheet with six weeks.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

void DrawCalendar(const ScreenDrawing& screen, const CControl& control);

// Returns the number of the week in which the month begins. Weeks begin on Sunday; week 1 contains 1 January.
int GetFirstWeekNumber(int year, int month);

}  // namespace morvane
