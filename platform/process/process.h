// The end of this program, and the start of others.
#pragma once

#include <functional>

#include "platform/base/types.h"

// At once: no destructor runs, no thread is waited for.
[[noreturn]] void ExitProcess(UINT exitCode);

// In the program that the user has chosen for such files. When there is none, which takes a moment to find out,
// `failed` is called. Only for the thread with the windows.
void OpenDocument(const wchar_t* path, std::function<void()> failed);
