// Mouse, keyboard, focus and cursors.
#pragma once

#include "platform/window/window.h"

HWND SetFocus(HWND window);  // returns the window that had it
HWND GetFocus();
HWND SetCapture(HWND window);
HWND GetCapture();
BOOL ReleaseCapture();

enum : DWORD { TME_HOVER = 0x1, TME_LEAVE = 0x2, TME_CANCEL = 0x80000000 };
constexpr DWORD HOVER_DEFAULT = 0xFFFFFFFF;
struct TRACKMOUSEEVENT {
  DWORD cbSize = sizeof(TRACKMOUSEEVENT);
  DWORD dwFlags = 0;
  HWND hwndTrack = nullptr;
  DWORD dwHoverTime = HOVER_DEFAULT;
};
// Requests one WM_MOUSEHOVER, one WM_MOUSELEAVE, or both. Requests for the same window add up.
BOOL TrackMouseEvent(TRACKMOUSEEVENT* request);

BOOL GetCursorPos(POINT* screen);
BOOL ClipCursor(const RECT* screen);  // limits the positions that our windows get
int16_t GetKeyState(int key);         // negative while the key is pressed; lowest bit: toggled
constexpr UINT KF_REPEAT = 0x4000;    // WM_KEYDOWN, high word of lParam: the key is held down

// The system's cursors, by number
inline const wchar_t* const IDC_ARROW = reinterpret_cast<const wchar_t*>(uintptr_t{32512});
inline const wchar_t* const IDC_IBEAM = reinterpret_cast<const wchar_t*>(uintptr_t{32513});
inline const wchar_t* const IDC_WAIT = reinterpret_cast<const wchar_t*>(uintptr_t{32514});
inline const wchar_t* const IDC_CROSS = reinterpret_cast<const wchar_t*>(uintptr_t{32515});
inline const wchar_t* const IDC_SIZENWSE = reinterpret_cast<const wchar_t*>(uintptr_t{32642});
inline const wchar_t* const IDC_SIZENESW = reinterpret_cast<const wchar_t*>(uintptr_t{32643});
inline const wchar_t* const IDC_SIZEWE = reinterpret_cast<const wchar_t*>(uintptr_t{32644});
inline const wchar_t* const IDC_SIZENS = reinterpret_cast<const wchar_t*>(uintptr_t{32645});
inline const wchar_t* const IDC_SIZEALL = reinterpret_cast<const wchar_t*>(uintptr_t{32646});
inline const wchar_t* const IDC_HAND = reinterpret_cast<const wchar_t*>(uintptr_t{32649});
HCURSOR LoadCursor(HINSTANCE module, const wchar_t* nameOrNumber);  // null for `module`: the system's cursors
HICON LoadIcon(HINSTANCE module, const wchar_t* nameOrNumber);
HCURSOR SetCursor(HCURSOR cursor);  // returns the former one
HCURSOR GetCursor();
