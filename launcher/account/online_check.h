// Before something that needs the web services.
#pragma once

#include "platform/classes/wnd.h"

namespace tavrix {

// False when they cannot be reached, which the user was told, or when he did not want to wait.
bool CheckOnline(CWnd* parent);

}  // namespace tavrix
