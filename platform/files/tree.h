// Whole folder trees.
#pragma once

#include <vector>

#include "platform/base/text.h"

bool CreateDirectoryPath(const CString& folder);  // creates missing parent folders, too
// Deletes all that the folder contains, and the folder too if `removeFolder` is true. Also deletes read-only files.
// Links are removed, never followed.
void DeleteDirectoryTree(const CString& folder, bool removeFolder);
// All files below the folder, as "res\a.png", sorted by name in each folder, ignoring case.
std::vector<CString> ListDirectoryTree(const CString& folder);

// Free space on the disk of the file `path`, in millions of bytes; 0 if unknown.
int GetDiskFreeSpaceMB(const CString& path);
