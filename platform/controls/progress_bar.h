// msctls_progress32: how much of the work is done.
#pragma once

#include "platform/window/messages.h"

inline const wchar_t* const PROGRESS_CLASS = L"msctls_progress32";

enum : UINT {
  PBM_SETPOS = WM_USER + 2,  // sets 0 to 100; returns the former position
};
