// msctls_updown32: two arrows that change the number in an edit, its buddy.
#pragma once

#include "platform/window/messages.h"

inline const wchar_t* const UPDOWN_CLASS = L"msctls_updown32";

enum : DWORD {
  UDS_SETBUDDYINT = 0x02,  // the number is written into the buddy
  UDS_ALIGNRIGHT = 0x04,   // takes the right end of the buddy, which becomes narrower
  UDS_AUTOBUDDY = 0x10,    // the buddy is the control before it
  UDS_ARROWKEYS = 0x20,    // the keys up and down in the buddy change the number, too
};
enum : UINT {
  UDM_SETRANGE32 = WM_USER + 111,
  UDM_SETPOS32 = WM_USER + 113,
  UDM_GETPOS32 = WM_USER + 114,
};
