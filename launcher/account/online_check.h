// Checks the connection to the web services.
#pragma once

#include "platform/classes/wnd.h"

namespace tavrix {

// False after a message that the web services cannot be reached, or when the user stopped waiting.
bool CheckOnline(CWnd* parent);

}  // namespace tavrix
