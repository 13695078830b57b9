// This needs only the system, so that a program without the suite's libraries can build it in.
#pragma once

#include <string>

// All that was written to the disk of this folder survives the next moment without power.
void FlushDisk(const std::string& folder);
