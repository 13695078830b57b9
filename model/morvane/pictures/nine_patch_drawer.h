// Draws the pictures of the phone's panes, buttons and icons. Serves all threads.
#pragma once

#include "platform/base/geometry.h"
#include "platform/base/text.h"

namespace morvane {

struct CNinePatchDrawer {
  // Stretches the whole picture over `place`, with its alpha. A ".9.png" that was compiled for the phone keeps its
  // fixed parts where it has to grow; one that was not draws nothing. False when nothing was drawn.
  static bool DrawFile(HDC dc, const CString& path, const CRect& place);
};

}  // namespace morvane
