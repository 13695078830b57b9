// Lists files that match a pattern such as C:\a\*.png, by name without regard to case. "*.*" matches everything.
#pragma once

#include "platform/files/files.h"

struct WIN32_FIND_DATA {
  DWORD dwFileAttributes = 0;
  DWORD nFileSizeHigh = 0, nFileSizeLow = 0;
  CString cFileName;
};

HANDLE FindFirstFile(const wchar_t* pattern, WIN32_FIND_DATA* found);  // INVALID_HANDLE_VALUE when nothing matches
BOOL FindNextFile(HANDLE find, WIN32_FIND_DATA* found);
BOOL FindClose(HANDLE find);

bool MatchesPattern(const CString& name, const CString& pattern);
