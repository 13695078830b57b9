// Checks names of elements and attributes.
#pragma once

#include <string_view>

bool IsXmlName(std::wstring_view name);  // true if XML allows it
