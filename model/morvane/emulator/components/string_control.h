// Draws a text of a BASIC control set. Its id is the key of its colour and weight.
#pragma once

#include "model/morvane/emulator/components/screen_drawing.h"

namespace morvane {

struct CStringControl {
  // Draws the text only if the theme has a colour for its id on this screen. If the screen has no theme items at all,
  // only the three default ids are drawn.
  static void Draw(const ScreenDrawing& screen, const CControl& control, const CString_List& record);
  // The key of the text's colour, which may depend on the state of its control.
  static CString GetColorKey(const ScreenDrawing& screen, const CString& id, const CControl& control);
};

}  // namespace morvane
