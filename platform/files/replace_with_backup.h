// Puts new files into the places of old ones: all of them, or none.
#pragma once

#include <vector>

#include "platform/base/text.h"

struct NewFile {
  CString source, target;
};
enum class Backups { kRemove, kKeep };

// Each old file stands beside its new one, as "x.dll.bak", until the last one is in. After a failure everything is
// where it was. Missing folders are made.
bool ReplaceWithBackup(const std::vector<NewFile>& files, Backups backups);
