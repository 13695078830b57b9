// For windows with a transparent background, through which the parent shows.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

// Call this first in OnPaint of a transparent window, or the new drawing may lie over the old one.
inline void EraseBeforePaint(CWnd* window) {
  CRect part;
  if (window->GetUpdateRect(part)) window->InvalidateRect(part, TRUE);
}

}  // namespace controls
