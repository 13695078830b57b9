// The end of the program, asked for from anywhere in it.
#pragma once

#include "platform/base/types.h"

// At once: no destructor runs, no thread is waited for.
[[noreturn]] void ExitProcess(UINT exitCode);
