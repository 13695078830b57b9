// The current month as a sheet with six weeks.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

void DrawCalendar(const ScreenDrawing& screen, const CControl& control);

// Weeks begin on Sunday; the first week contains 1 January.
int GetFirstWeekNumber(int year, int month);

}  // namespace morvane
