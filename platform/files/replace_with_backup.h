// Replaces several files: all of them, or none.
#pragma once

#include <vector>

#include "platform/base/text.h"

struct NewFile {
  CString source, target;
};
enum class Backups { kRemove, kKeep };

// Moves the sources to their targets. Each old file is renamed to "x.dll.bak" until all new ones are in place. After a
// failure the old files are back, and the sources that were already moved are lost. Missing folders are created. The
// file `list` notes what is being replaced: if the process is killed meanwhile, `UndoReplace` puts the old files back.
bool ReplaceWithBackup(const std::vector<NewFile>& files, Backups backups, const CString& list);

// False if not everything could be undone; `list` then stays. True if there is no `list`.
bool UndoReplace(const CString& list);
