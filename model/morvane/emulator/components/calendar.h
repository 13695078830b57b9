// The current month as a sheet with six weeks.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

void DrawCalendar(const ScreenDrawing& screen, const CControl& control);

// Weeks begin on Sunday; the first one has 1 January in it.
int GetFirstWeekNumber(int year, int month);

}  // namespace morvane
