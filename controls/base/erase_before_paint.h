// For windows whose ground is clear, so that one sees their parent.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

// First thing in OnPaint: what is painted anew starts clear. Else, after an invalidation without erasing, the old look
// would stay below the new one.
inline void EraseBeforePaint(CWnd* window) {
  CRect part;
  if (window->GetUpdateRect(part)) window->InvalidateRect(part, TRUE);
}

}  // namespace controls
