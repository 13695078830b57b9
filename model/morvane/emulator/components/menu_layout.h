// The size of a menu's items, and how many fit. All zeros for a menu that the phone does not know.
#pragma once

#include "model/morvane/themedata/drawing_state.h"

namespace morvane {

struct MenuLayout {
  CSize item;
  int gap = 0, margin = 0;  // above and left of each item
  int rows = 0, columns = 0;

  MenuLayout(const PhoneSetup& phone, const wchar_t* menu, CSize room = {});  // the name ignores case
};

}  // namespace morvane
