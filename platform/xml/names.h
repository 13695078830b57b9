// Which names XML allows for elements and attributes.
#pragma once

#include <string_view>

bool IsXmlName(std::wstring_view name);
