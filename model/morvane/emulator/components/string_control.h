// A text of a BASIC control set. Its id is the key of its colour and weight.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

struct CStringControl {
  // Only what has a colour on this screen. Where the theme says nothing of the screen, the three default keys.
  static void Draw(const ScreenDrawing& screen, const CControl& control, const CString_List& record);
};

}  // namespace morvane
