// Paths for temporary files: pictures, and replies of servers.
#pragma once

#include "platform/base/text.h"

namespace controls {

// A new path in the folder "temp" of the program folder. Creates the folder if it is missing; empty if that fails.
CString MakeTempPath(const wchar_t* ending = L".png");

}  // namespace controls
