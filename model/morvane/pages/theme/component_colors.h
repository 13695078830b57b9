// Converts theme items from the form of the item pages to that of the phone's components.
#pragma once

#include "model/morvane/themedata/control_details.h"

namespace morvane {

// "red,green,blue" and "red,green,blue,alpha" become "alpha,red,green,blue". Pure blue stands for no border: a filler
// loses such a border, and as the outline of a text it becomes "0,0,255".
ThemeItems ToComponentColors(ThemeItems items);

}  // namespace morvane
