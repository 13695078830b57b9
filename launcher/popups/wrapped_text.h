// Breaks a text into lines that fit a column.
#pragma once

#include <vector>

#include "controls/base/caption.h"

namespace tavrix {

// Breaks at line ends, and before any character that does not fit.
std::vector<CString> WrapText(const CString& text, CFont* font, int width);

}  // namespace tavrix
