// Finds the links to the pages of a list, as the test's user sees them.
#pragma once

#include "companions/skarda/library.h"
#include "platform/testing/driver.h"

namespace controls {

// The horizontal middle of the current page's link in this row of pixels; 0 if there is none.
inline int FindCurrentLink(HWND window, CPoint corner, int width) {
  const Surface row = Look(window, CRect(corner, CSize(width, 1)));
  const COLORREF accent = skin::GetColour(L"accent", 0);
  for (int x = 0; x < width; ++x)
    if ((row.Row(0)[x] & 0xFFFFFF) == RGB(GetBValue(accent), GetGValue(accent), GetRValue(accent))) return x + 8;
  return 0;
}

}  // namespace controls
