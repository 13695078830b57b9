// Plays the person at the desktop, and looks at what is on the screen. What it does has happened when it returns, but
// from within a handler it is left to the running loop.
#pragma once

#include <functional>
#include <string>

#include "platform/gdi/surface.h"
#include "platform/testing/patience.h"
#include "platform/window/queue.h"

// Deals with messages until none is left, or until something is true. False when that takes too long.
void PumpMessages();
bool PumpUntil(const std::function<bool()>& done, int milliseconds = kPatience);

// The mouse, at positions on the screen or in a window's client area. Buttons are VK_LBUTTON, VK_RBUTTON, VK_MBUTTON.
void MoveMouse(POINT screen);
void MoveMouse(HWND window, POINT client);
void PressMouse(int button = VK_LBUTTON);
void ReleaseMouse(int button = VK_LBUTTON);
void Click(HWND window, POINT client, int button = VK_LBUTTON);
void DoubleClick(HWND window, POINT client);
void TurnWheel(double notches);  // away from the user: positive

// The keyboard, for the active window.
enum : unsigned { kShift = 1, kControl = 2, kAlt = 4 };
void PressKey(UINT virtualKey, unsigned modifiers = 0);
void HoldKey(UINT virtualKey);  // for a while
void TypeText(const wchar_t* text);
void ComposeText(const wchar_t* preedit);  // an input method shows it underlined
void CommitText(const wchar_t* text);      // and this is what it has become
CRect InputMethodCaret();  // where its list of candidates opens, from the corner of the top-level window

void CloseByDesktop(HWND window);
void ActivateByDesktop(HWND window);  // as its button in a task bar does

// What a person sees of a window, with everything in it and over it.
Surface Look(HWND window);
Surface Look(HWND window, const CRect& part);  // as far as it lies in the window
COLORREF LookAt(HWND window, int x, int y);
void SavePicture(HWND window, const std::string& file);  // as PNG; fails the test when there is nothing to see
