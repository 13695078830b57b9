// Programs and libraries as they lie on the disk.
#pragma once

#include <string>

// The list of sections ends one. When it was cut short it lacks that, and would crash the system's loader.
bool IsWholeLibrary(const std::string& path);  // in machine form
