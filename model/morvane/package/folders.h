// The module's working folders, and a message about files of the user.
#pragma once

#include "platform/base/text.h"

namespace morvane {

bool IsFileReadOnly(const CString& path);  // says so in a message, too

// For a new theme; and when the module starts, since a program that was killed leaves them full.
void DeleteWorkingFolders();

}  // namespace morvane
