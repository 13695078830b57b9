// Checks program and library files on the disk.
#pragma once

#include <string>

// False if it is no library, or one that was cut short: that lacks the list of sections at its end, and loading it
// would crash.
bool IsWholeLibrary(const std::string& path);  // in machine form
