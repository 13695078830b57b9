// Draws the pictures of the phone's panes, buttons and icons. May be used on any thread.
#pragma once

#include "platform/base/geometry.h"
#include "platform/base/text.h"

namespace morvane {

struct CNinePatchDrawer {
  // Stretches the whole picture over `place` and blends it. A compiled ".9.png" keeps the size of its fixed parts when
  // it grows; one that is not compiled draws nothing. False if nothing was drawn.
  static bool DrawFile(HDC dc, const CString& path, const CRect& place);
};

}  // namespace morvane
