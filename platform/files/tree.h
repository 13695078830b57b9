// Folders with all that lies in them.
#pragma once

#include <vector>

#include "platform/base/text.h"

bool CreateDirectoryPath(const CString& folder);  // with all that is missing above it
// With read-only files. Links are removed, never followed.
void DeleteDirectoryTree(const CString& folder, bool removeFolder);
// All files below it as "res\a.png": in each folder by name, without regard to case.
std::vector<CString> ListDirectoryTree(const CString& folder);

// In the folder of that file, for this user, in millions of bytes; 0 when nobody knows.
int GetDiskFreeSpaceMB(const CString& path);
