// A path has two forms. Inside the program it looks like C:\home\ann\x.theme, where C:\ is the machine's root; outside
// it is /home/ann/x.theme. Every function that takes a path accepts both, with "/", "\" and doubled "\".
#pragma once

#include "platform/base/text.h"

// What system calls take. A name that is not there is looked up again without regard to case.
std::string ToMachinePath(const wchar_t* path);

// For names that come from the machine. Empty when a name has no inner form: it holds "\" or is no text.
CString ToInnerPath(std::string_view path);

// What people see and type.
CString ToShownPath(const wchar_t* path);

// The folder and the last name of C:\a\b.png are C:\a and b.png. C:\ is its own folder; a bare name has none.
CString FolderOf(const CString& path);
CString NameOf(const CString& path);

// "C:", "\a\b\", "x", ".png". Null for a part that is not wanted.
void _wsplitpath(const wchar_t* path, CString* drive, CString* folder, CString* name, CString* extension);
