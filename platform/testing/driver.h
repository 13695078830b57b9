// Simulates mouse and keyboard, and reads what is shown. A call returns when its messages are handled; inside a handler
// they are left to the running loop.
#pragma once

#include <functional>
#include <string>

#include "platform/gdi/surface.h"
#include "platform/testing/patience.h"
#include "platform/window/queue.h"

// Handle messages until none is left, or until `condition` is true. False if that takes too long.
void PumpMessages();
bool PumpUntil(const std::function<bool()>& condition, int milliseconds = kPatience);

// The mouse. Positions are on the screen, or in a window's client area. Buttons are VK_LBUTTON, VK_RBUTTON, VK_MBUTTON.
void MoveMouse(POINT screen);
void MoveMouse(HWND window, POINT client);
void PressMouse(int button = VK_LBUTTON);
void ReleaseMouse(int button = VK_LBUTTON);
void Click(HWND window, POINT client, int button = VK_LBUTTON);
void DoubleClick(HWND window, POINT client);
void TurnWheel(double notches);  // positive: away from the user

// The keyboard, for the active window.
enum : unsigned { kShift = 1, kControl = 2, kAlt = 4 };
void PressKey(UINT virtualKey, unsigned modifiers = 0);
void HoldKey(UINT virtualKey);  // long enough to be repeated
void TypeText(const wchar_t* text);
void ComposeText(const wchar_t* preedit);  // shown underlined, as by an input method
void CommitText(const wchar_t* text);      // ends composing with this text
CRect InputMethodCaret();  // where an input method would open its list, from the corner of the top-level window

void CloseByDesktop(HWND window);
void ActivateByDesktop(HWND window);  // like a click on its button in a task bar

// What the user sees of a window, with everything in it and over it.
Surface Look(HWND window);
Surface Look(HWND window, const CRect& part);  // as far as it lies in the window
COLORREF LookAt(HWND window, int x, int y);
void SavePicture(HWND window, const std::string& file);  // as PNG; fails the test if there is nothing to see
