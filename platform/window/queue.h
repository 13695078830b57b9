// Messages. Each thread with windows has one queue. It is served in the order sent, posted, input, quit, paint, timers.
#pragma once

#include "platform/base/geometry.h"
#include "platform/window/window.h"

struct MSG {
  HWND hwnd = nullptr;
  UINT message = 0;
  WPARAM wParam = 0;
  LPARAM lParam = 0;
  POINT pt;       // the pointer's position on the screen
  CString typed;  // the characters of the pressed key
};

BOOL GetMessage(MSG* message, HWND window = nullptr, UINT first = 0, UINT last = 0);  // FALSE for WM_QUIT
enum : UINT { PM_NOREMOVE = 0, PM_REMOVE = 1 };
BOOL PeekMessage(MSG* message, HWND window, UINT first, UINT last, UINT remove);
BOOL TranslateMessage(const MSG* message);  // key presses become WM_CHAR
LRESULT DispatchMessage(const MSG* message);
LRESULT DefWindowProc(HWND window, UINT message, WPARAM wParam, LPARAM lParam);

// Runs the window procedure on the window's thread, and waits for the result.
LRESULT SendMessage(HWND window, UINT message, WPARAM wParam = 0, LPARAM lParam = 0);
// Adds a message to the window's queue. It is dropped if the window is destroyed first.
BOOL PostMessage(HWND window, UINT message, WPARAM wParam = 0, LPARAM lParam = 0);
void PostQuitMessage(int exitCode);
UINT RegisterWindowMessage(const wchar_t* name);

using TimerProc = void (*)(HWND, UINT, UINT_PTR, DWORD);
UINT_PTR SetTimer(HWND window, UINT_PTR id, UINT milliseconds, TimerProc proc);
BOOL KillTimer(HWND window, UINT_PTR id);

// A filter gets every message that GetMessage fetches, before the caller does. TRUE discards it. Filters must be quick.
using MessageFilter = BOOL (*)(MSG* message, void* context);
void AddMessageFilter(MessageFilter filter, void* context);
void RemoveMessageFilter(MessageFilter filter, void* context);
