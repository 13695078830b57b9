// The end of this program, and the start of others.
#pragma once

#include "platform/base/types.h"

// At once: no destructor runs, no thread is waited for.
[[noreturn]] void ExitProcess(UINT exitCode);

// In the program that the user has chosen for such files. FALSE when there is none.
BOOL OpenDocument(const wchar_t* path);
