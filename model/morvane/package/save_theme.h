// Writes the open theme to a file.
#pragma once

#include "platform/base/text.h"

namespace morvane {

// Tells in messages how it went. Unless it went well, the file and everything of the theme stay as they were, but for
// the version: that counts the tries.
void SaveThemeFile(const CString& path);

}  // namespace morvane
