// Settings files: sections in brackets, lines of key=value, and comments in lines that begin with ";". Letter case and
// blanks round names do not count, nor do blanks and one pair of quotes round a value.
#pragma once

#include "platform/base/text.h"

// Copies at most size - 1 letters and a zero; returns their number. `fallback` serves for a missing key.
DWORD GetPrivateProfileString(const wchar_t* section, const wchar_t* key, const wchar_t* fallback, wchar_t* value,
                              DWORD size, const wchar_t* file);
DWORD GetPrivateProfileString(const char* section, const char* key, const char* fallback, char* value, DWORD size,
                              const char* file);

// Keeps all other lines. A null value removes the key; a value ends at its first line break. Creates a missing file.
BOOL WritePrivateProfileString(const wchar_t* section, const wchar_t* key, const wchar_t* value, const wchar_t* file);
BOOL WritePrivateProfileString(const char* section, const char* key, const char* value, const char* file);
