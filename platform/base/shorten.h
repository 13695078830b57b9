// For windows that grow with their text.
#pragma once

#include <functional>

#include "platform/base/text.h"

// The text when it has room, else as much of its beginning as has, with "…". Of a very long one 1000 letters are
// enough.
CString Shorten(const CString& text, const std::function<bool(const CString&)>& hasRoom);
