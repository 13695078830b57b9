// Pictures that live as long as somebody works with them.
#pragma once

#include "platform/base/text.h"

namespace controls {

// A new name in the program's folder "temp", which is made when it is missing.
CString GetTempImagePath(const wchar_t* ending = L".png");

}  // namespace controls
