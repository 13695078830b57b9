// Converts theme items from the form of the item pages to that of the phone's components.
#pragma once

#include "model/morvane/themedata/control_details.h"

namespace morvane {

// "red,green,blue" and "red,green,blue,alpha" become "alpha,red,green,blue". A filler loses a border that is pure blue:
// that stands for none.
ThemeItems ToComponentColors(ThemeItems items);

}  // namespace morvane
