// Sizes and colours of the desktop.
#include "platform/qt/desktop.h"
#include "platform/window/window.h"

// Answers only the query for the work area, for which `value` must point to a RECT. For other
// queries it returns FALSE and leaves `value` untouched.
BOOL SystemParametersInfo(UINT what, UINT, void* value, UINT) {
  if (what != SPI_GETWORKAREA) return FALSE;
  *static_cast<RECT*>(value) = GetWorkArea();
  return TRUE;
}

// Only the screen size is asked of the desktop; the other sizes are fixed. An unknown index gives
// 0, as a failed call does.
int GetSystemMetrics(int what) {
  switch (what) {
    case SM_CXSCREEN:
      return GetScreenRect().Width();
    case SM_CYSCREEN:
      return GetScreenRect().Height();
    case SM_CXVSCROLL:
    case SM_CYHSCROLL:
      return 17;
    case SM_CXBORDER:
    case SM_CYBORDER:
      return 1;
    case SM_CXDRAG:
    case SM_CYDRAG:
    case SM_CXDOUBLECLK:
    case SM_CYDOUBLECLK:
      return 4;
  }
  return 0;
}

// A fixed palette that does not follow the desktop's theme. An unknown index gives pure black,
// which differs from the text colour (30, 30, 30).
COLORREF GetSysColor(int index) {
  switch (index) {
    case COLOR_WINDOW:
    case COLOR_BTNHIGHLIGHT:
      return RGB(255, 255, 255);
    case COLOR_SCROLLBAR:
      return RGB(236, 239, 246);
    case COLOR_BTNFACE:
      return RGB(244, 245, 249);
    case COLOR_3DLIGHT:
      return RGB(223, 227, 236);
    case COLOR_WINDOWFRAME:
      return RGB(198, 205, 221);
    case COLOR_BTNSHADOW:
      return RGB(188, 196, 216);
    case COLOR_GRAYTEXT:
      return RGB(169, 174, 187);
    case COLOR_3DDKSHADOW:
      return RGB(107, 114, 137);
    case COLOR_HIGHLIGHT:
      return RGB(76, 99, 217);
    case COLOR_HIGHLIGHTTEXT:
      return RGB(255, 255, 255);
    case COLOR_MENUTEXT:
    case COLOR_WINDOWTEXT:
    case COLOR_BTNTEXT:
      return RGB(30, 30, 30);
  }
  return RGB(0, 0, 0);
}
