// Text in columns that are narrower than it.
#pragma once

#include <vector>

#include "controls/base/caption.h"

namespace tavrix {

// Breaks at line ends, and wherever the next letter does not fit, as Chinese does; names without blanks fit any column
// so.
std::vector<CString> WrapText(const CString& text, CFont* font, int width);

}  // namespace tavrix
