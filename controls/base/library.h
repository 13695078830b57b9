// The control library as a module: what it brings along is found through these, whatever resource module is current.
#pragma once

#include "platform/resource/module.h"

namespace controls {

HINSTANCE GetLibraryModule();
CString LoadDllString(UINT id);  // empty when the library has no such text

}  // namespace controls
