// Real mouse and keys, for tests that run on a virtual screen.
#pragma once

#include <gtest/gtest.h>

#include <string>

#include "platform/window/window.h"

// Moves the mouse and presses keys as a person would: "mousemove 10 20 click 1", "type hello", "key ctrl+c".
void Do(const std::string& what);

// "mousemove" to there, whatever the desktop's scale.
std::string At(HWND window, POINT client);
std::string At(POINT screen);

// The desktop gives the keyboard to a new window a little later than the program does.
bool HasKeyboard(HWND window);
