// Theme items, as the item pages write them, for the phone's components.
#pragma once

#include "model/morvane/themedata/control_details.h"

namespace morvane {

// "red,green,blue" and "red,green,blue,alpha" become "alpha,red,green,blue". A filler whose border is pure blue has
// none.
ThemeItems ToComponentColors(ThemeItems items);

}  // namespace morvane
