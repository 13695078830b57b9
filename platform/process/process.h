// Ends this program, and starts others.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/base/text.h"

// Ends the program at once: without destructors, and without waiting for threads.
[[noreturn]] void ExitProcess(UINT exitCode);

// Opens a file in the program that the user has chosen for its kind. `failed` is called if there is none, which takes a
// moment to find out. For the UI thread only.
void OpenDocument(const wchar_t* path, std::function<void()> failed);
// Opens an address in the user's browser. Fails for anything but http and https.
void OpenWebAddress(const CString& address, std::function<void()> failed);

// Starts another program in `folder`; it goes on when this one ends. False if it does not start.
bool StartProgram(const CString& path, const std::vector<CString>& arguments, const CString& folder);

// Runs a tool of the system and returns all that it prints; nothing if it does not exist. `variables` are "NAME=value".
// Blocks: call it on a worker thread.
std::string RunTool(const char* name, const std::vector<std::string>& arguments, const CString& folder,
                    const std::vector<std::string>& variables = {});
