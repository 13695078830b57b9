// The scalar types and handles that the whole suite uses.
#pragma once

#include <cstddef>
#include <cstdint>

using BOOL = int;
using BYTE = uint8_t;
using WORD = uint16_t;
using DWORD = uint32_t;
using LONG = int32_t;
using UINT = uint32_t;
using LONGLONG = int64_t;
using ULONGLONG = uint64_t;
using INT_PTR = intptr_t;
using UINT_PTR = uintptr_t;
using DWORD_PTR = uintptr_t;
using WPARAM = uintptr_t;
using LPARAM = intptr_t;
using LRESULT = intptr_t;
using COLORREF = uint32_t;

using TCHAR = wchar_t;

// Macros, because some system libraries define the same names in the same way.
#ifndef TRUE
#define TRUE 1
#endif
#ifndef FALSE
#define FALSE 0
#endif

// Handles are numbers, see handles.h. They have pointer types so that the compiler tells them apart, but they point at
// nothing: never dereference one.
using HANDLE = void*;  // threads, events, and values for SetProp
using HWND = struct HWND__*;
using HDC = struct HDC__*;
using HGDIOBJ = void*;  // any of the next five types
using HPEN = struct HPEN__*;
using HBRUSH = struct HBRUSH__*;
using HFONT = struct HFONT__*;
using HBITMAP = struct HBITMAP__*;
using HRGN = struct HRGN__*;
using HMENU = struct HMENU__*;
using HICON = struct HICON__*;
using HCURSOR = struct HCURSOR__*;
using HMODULE = struct HMODULE__*;  // a loaded program, library or bare resource file
using HINSTANCE = HMODULE;

constexpr WORD LOWORD(DWORD_PTR value) {
  return static_cast<WORD>(value & 0xFFFF);
}
constexpr WORD HIWORD(DWORD_PTR value) {
  return static_cast<WORD>(value >> 16 & 0xFFFF);
}
constexpr BYTE LOBYTE(DWORD_PTR value) {
  return static_cast<BYTE>(value & 0xFF);
}
constexpr BYTE HIBYTE(DWORD_PTR value) {
  return static_cast<BYTE>(value >> 8 & 0xFF);
}
constexpr DWORD MAKELONG(DWORD_PTR low, DWORD_PTR high) {
  return LOWORD(low) | static_cast<DWORD>(LOWORD(high)) << 16;
}
constexpr WPARAM MAKEWPARAM(DWORD_PTR low, DWORD_PTR high) {
  return MAKELONG(low, high);
}
constexpr LPARAM MAKELPARAM(DWORD_PTR low, DWORD_PTR high) {
  return static_cast<LPARAM>(MAKELONG(low, high));
}

// Colours are 0x00BBGGRR.
constexpr COLORREF RGB(int red, int green, int blue) {
  return static_cast<BYTE>(red) | static_cast<COLORREF>(static_cast<BYTE>(green)) << 8 |
         static_cast<COLORREF>(static_cast<BYTE>(blue)) << 16;
}
constexpr BYTE GetRValue(COLORREF colour) {
  return static_cast<BYTE>(colour);
}
constexpr BYTE GetGValue(COLORREF colour) {
  return static_cast<BYTE>(colour >> 8);
}
constexpr BYTE GetBValue(COLORREF colour) {
  return static_cast<BYTE>(colour >> 16);
}
constexpr COLORREF CLR_INVALID = 0xFFFFFFFF;

// number * numerator / denominator, rounded to the nearest; -1 if the denominator is 0 or the result does not fit.
int MulDiv(int number, int numerator, int denominator);

// The reason of the last failure on this thread.
DWORD GetLastError();
void SetLastError(DWORD code);

constexpr DWORD ERROR_SUCCESS = 0;
constexpr DWORD ERROR_FILE_NOT_FOUND = 2;
constexpr DWORD ERROR_PATH_NOT_FOUND = 3;
constexpr DWORD ERROR_ACCESS_DENIED = 5;
constexpr DWORD ERROR_INVALID_HANDLE = 6;
constexpr DWORD ERROR_CRC = 23;
constexpr DWORD ERROR_SHARING_VIOLATION = 32;
constexpr DWORD ERROR_FILE_EXISTS = 80;
constexpr DWORD ERROR_INVALID_PARAMETER = 87;
constexpr DWORD ERROR_DISK_FULL = 112;
constexpr DWORD ERROR_MOD_NOT_FOUND = 126;
constexpr DWORD ERROR_PROC_NOT_FOUND = 127;
constexpr DWORD ERROR_ALREADY_EXISTS = 183;
constexpr DWORD ERROR_BAD_EXE_FORMAT = 193;
constexpr DWORD ERROR_DLL_INIT_FAILED = 1114;
constexpr DWORD ERROR_INVALID_WINDOW_HANDLE = 1400;
