// The module's working folders, and what they share with those of the user.
#pragma once

#include <vector>

#include "platform/base/text.h"

namespace morvane {

bool IsFileReadOnly(const CString& path);  // says so in a message, too
// In the folder of that file, for this user, in millions of bytes; 0 when nobody knows.
int GetDiskFreeSpaceMB(const CString& path);

bool CreateDirectoryPath(const CString& folder);  // with all that is missing above it
// With read-only files. Links are removed, never followed.
void DeleteDirectoryTree(const CString& folder, bool removeFolder);
// All files below it as "res\a.png": in each folder by name, without regard to case.
std::vector<CString> ListDirectoryTree(const CString& folder);

// For a new theme; and when the module starts, since a program that was killed leaves them full.
void DeleteWorkingFolders();

}  // namespace morvane
