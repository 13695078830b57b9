// Sizes and colours of the desktop.
#pragma once

#include "platform/base/types.h"

// Numbers the settings, measures and colours that callers ask for by index through
// SystemParametersInfo, GetSystemMetrics and GetSysColor. The values are those of Win32, so code
// written against the Windows headers keeps its meaning.
enum : UINT { SPI_GETWORKAREA = 0x0030 };
BOOL SystemParametersInfo(UINT what, UINT parameter, void* value, UINT flags);
enum : int {
  SM_CXSCREEN = 0,
  SM_CYSCREEN = 1,
  SM_CXVSCROLL = 2,
  SM_CYHSCROLL = 3,
};
int GetSystemMetrics(int what);
enum : int {
  COLOR_SCROLLBAR = 0,
  COLOR_WINDOW = 5,
  COLOR_WINDOWFRAME = 6,
  COLOR_MENUTEXT = 7,
  COLOR_WINDOWTEXT = 8,
  COLOR_HIGHLIGHT = 13,
  COLOR_HIGHLIGHTTEXT = 14,
  COLOR_BTNFACE = 15,
  COLOR_BTNSHADOW = 16,
  COLOR_GRAYTEXT = 17,
  COLOR_BTNTEXT = 18,
  COLOR_BTNHIGHLIGHT = 20,
  COLOR_3DDKSHADOW = 21,
  COLOR_3DLIGHT = 22,
};
COLORREF GetSysColor(int index);
