// Writes the open theme to a file.
#pragma once

#include "platform/base/text.h"

namespace morvane {

// Shows a message unless the user cancels. If nothing is saved, file and theme stay as they were, but the theme's
// version may have risen.
void SaveThemeFile(const CString& path);

}  // namespace morvane
