// Would a new version start on this machine? A program may be damaged, it may need a system library that is not there,
// or an installed model may not fit it.
#pragma once

#include "updater/install/packages.h"

namespace pellor {

// Asks the system for each program and library in update\new, and for those of the installed models, without running
// any. Empty when all is sound and there; else what is damaged, or what is missing and who needs it. What does not load
// today does not count: the web pages have a library that needs more than the rest of the suite.
CString FindFaultyLibrary(const SuiteUpdate& update);

}  // namespace pellor
