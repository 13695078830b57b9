// A sound file becomes a tone of the theme.
#pragma once

#include <functional>

#include "platform/classes/wnd.h"

namespace morvane {

// Asks for a file and copies it to the theme's own files. Tells the copy's path; empty when the designer gave up or the
// file is no good, which he is told. Then the tone that was imported before is still there. The page may refuse a file,
// too, and says why.
CString ImportTone(CWnd* page, const std::function<bool(const CString& path)>& takes = {});

}  // namespace morvane
