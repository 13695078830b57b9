// Files that live as long as somebody works with them: pictures, and the replies of servers.
#pragma once

#include "platform/base/text.h"

namespace controls {

// A name that nobody had yet, in the program's folder "temp", which is made when it is missing. Empty when that fails.
CString MakeTempPath(const wchar_t* ending = L".png");

}  // namespace controls
