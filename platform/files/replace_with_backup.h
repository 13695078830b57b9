// Puts new files into the places of old ones: all of them, or none.
#pragma once

#include <vector>

#include "platform/base/text.h"

struct NewFile {
  CString source, target;
};
enum class Backups { kRemove, kKeep };

// Each old file stands beside its new one, as "x.dll.bak", until the last one is in. After a failure the old files are
// where they were, and the new ones are gone. Missing folders are made. The file `list` is there only while files move:
// whoever finds it can take back what a killed process has begun.
bool ReplaceWithBackup(const std::vector<NewFile>& files, Backups backups, const CString& list);

// False when something is left, and the list with it. Without one there is nothing to do.
bool TakeBackReplaced(const CString& list);
