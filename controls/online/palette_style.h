// The skin's colours for pages of the program folder: each name of its palette as a variable, "var(--accent)".
#pragma once

#include "platform/base/text.h"

namespace controls {

CString GetPaletteStyle();

}  // namespace controls
