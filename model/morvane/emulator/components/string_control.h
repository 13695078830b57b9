// A text of a BASIC control set. Its id is the key of its colour and weight.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

struct CStringControl {
  // Only what has a colour on this screen. Where the theme says nothing of the screen, the three default keys.
  static void Draw(const ScreenDrawing& screen, const CControl& control, const CString_List& record);
  // A text of that id may have a key for each state of its control.
  static CString GetColorKey(const ScreenDrawing& screen, const CString& id, const CControl& control);
};

}  // namespace morvane
