// Makes a tone of the theme from a sound file.
#pragma once

#include <functional>

#include "platform/classes/wnd.h"

namespace morvane {

// Asks for a file and copies it to the theme's own files. Returns the path of the copy. Empty if the user cancels, or
// if the file is unusable, which a message says. If it fails, the tone that was imported before stays. `takes` lets the
// page refuse a file and say why.
CString ImportTone(CWnd* page, const std::function<bool(const CString& path)>& takes = {});

}  // namespace morvane
