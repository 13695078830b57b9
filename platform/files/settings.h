// Settings files: sections in brackets, lines of key=value, and comments in lines that begin with ";". Sections and
// keys are found ignoring case. Blanks around names and values do not count, nor does one pair of quotes around a
// value.
#pragma once

#include "platform/base/text.h"

// Copies at most size - 1 characters and a zero, and returns the number of characters. `fallback` is used if the key is
// missing. Texts of `char` are UTF-8, and `size` then counts bytes.
DWORD GetPrivateProfileString(const wchar_t* section, const wchar_t* key, const wchar_t* fallback, wchar_t* value,
                              DWORD size, const wchar_t* file);
DWORD GetPrivateProfileString(const char* section, const char* key, const char* fallback, char* value, DWORD size,
                              const char* file);

// Keeps all other lines. A null value removes the key. Only the first line of a value is written. Creates a missing
// file.
BOOL WritePrivateProfileString(const wchar_t* section, const wchar_t* key, const wchar_t* value, const wchar_t* file);
BOOL WritePrivateProfileString(const char* section, const char* key, const char* value, const char* file);
