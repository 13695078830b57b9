// A path has two forms. Inside the program (inner form) it looks like C:\home\ann\x.theme, where C:\ is the machine's
// root; for the system (machine form) it is /home/ann/x.theme. Every function that takes a path accepts both, with "/",
// "\" and doubled "\".
#pragma once

#include "platform/base/text.h"

// For system calls. If a name does not exist, one that differs only in case is used.
std::string ToMachinePath(const wchar_t* path);

// For names that come from the system. Empty if a name has no inner form, because it contains "\" or is not UTF-8.
CString ToInnerPath(std::string_view path);

// The form that users see and type.
CString ToShownPath(const wchar_t* path);

// The folder and the last name of C:\a\b.png are C:\a and b.png. C:\ is its own folder; a bare name has none.
CString FolderOf(const CString& path);
CString NameOf(const CString& path);

// "C:", "\a\b\", "x", ".png". Pass null for parts that are not needed.
void _wsplitpath(const wchar_t* path, CString* drive, CString* folder, CString* name, CString* extension);
