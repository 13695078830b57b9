// A text of a BASIC control set. Its id is the key of its colour and weight.
#pragma once

#include "model/morvane/emulator/screen_records.h"

namespace morvane {

struct CStringControl {
  static void Draw(HDC dc, const CRect& rect, const CString_List& record);  // an unknown id draws nothing
};

}  // namespace morvane
