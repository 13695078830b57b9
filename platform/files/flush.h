// Uses only the system, so that it can be built into a program without the suite's libraries.
#pragma once

#include <string>

// Writes out everything cached for the disk of this folder, so that it survives a power cut.
void FlushDisk(const std::string& folder);
