// Checks that a new suite can start on this machine: a program may be damaged or need a missing system library, or an
// installed model may not fit the new libraries.
#pragma once

#include "updater/install/packages.h"

namespace pellor {

// Checks with `ldd` whether the new programs and libraries and the installed models would load. Returns the first
// fault, or nothing. A fault that the installed suite already has is ignored: the library for web pages needs a web
// engine that may not be installed.
CString FindFaultyLibrary(const SuiteUpdate& update);

}  // namespace pellor
