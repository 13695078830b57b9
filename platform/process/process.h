// The end of this program, and the start of others.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/base/text.h"

// At once: no destructor runs, no thread is waited for.
[[noreturn]] void ExitProcess(UINT exitCode);

// In the program that the user has chosen for such files. When there is none, which takes a moment to find out,
// `failed` is called. Only for the thread with the windows.
void OpenDocument(const wchar_t* path, std::function<void()> failed);
// In the user's browser. An address that is neither http nor https fails.
void OpenWebAddress(const CString& address, std::function<void()> failed);

// Another program, in `folder`. It lives on when this one ends. False when it does not start.
bool StartProgram(const CString& path, const std::vector<CString>& arguments, const CString& folder);

// Runs a tool of the system to its end, and hands over all that it prints; empty when there is none. `variables` are
// "NAME=value". Blocks: for workers.
std::string RunTool(const char* name, const std::vector<std::string>& arguments, const CString& folder,
                    const std::vector<std::string>& variables = {});
