// What every room of the launcher asks of the program.
#pragma once

#include "platform/base/text.h"

namespace tavrix {

CString LoadAppString(UINT id);  // whatever resource module is current
CString GetProgramFolder();      // without a last "\"

}  // namespace tavrix
