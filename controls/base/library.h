// Texts and dialogs of the control library itself, whatever resource module is current.
#pragma once

#include "platform/resource/resource.h"

namespace controls {

HINSTANCE GetLibraryModule();
CString LoadDllString(UINT id);  // empty if there is no such text
bool ReadLibraryDialog(const wchar_t* name, DialogTemplate& dialog);

}  // namespace controls
