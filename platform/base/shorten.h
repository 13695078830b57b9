// Shortens texts that have limited room.
#pragma once

#include <functional>

#include "platform/base/text.h"

// `text` if it fits, else its longest beginning that fits, with "…"; never more than 1000 characters of it.
CString Shorten(const CString& text, const std::function<bool(const CString&)>& hasRoom);
