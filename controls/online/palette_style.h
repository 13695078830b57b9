// The skin's colours as a style sheet for the web pages of the program folder: they use them by name, as
// "var(--accent)".
#pragma once

#include "platform/base/text.h"

namespace controls {

CString GetPaletteStyle();

}  // namespace controls
