// Deletes the module's working folders, and checks whether a file can be written.
#pragma once

#include "platform/base/text.h"

namespace morvane {

bool IsFileReadOnly(const CString& path);  // also shows a message

// Called for a new theme, when the editor closes, and at the start of the module, since a program that was killed has
// not deleted them.
void DeleteWorkingFolders();

}  // namespace morvane
