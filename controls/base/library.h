// The control library as a module: what it brings along is found through these, whatever resource module is current.
#pragma once

#include "platform/resource/resource.h"

namespace controls {

HINSTANCE GetLibraryModule();
CString LoadDllString(UINT id);  // empty when the library has no such text
bool ReadLibraryDialog(const wchar_t* name, DialogTemplate& dialog);

}  // namespace controls
