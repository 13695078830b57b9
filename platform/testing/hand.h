// Real mouse and keyboard input, for tests that run on a virtual display.
#pragma once

#include <gtest/gtest.h>

#include <string>

#include "platform/window/window.h"

// Runs xdotool: "mousemove 10 20 click 1", "type hello", "key ctrl+c".
void Do(const std::string& what);

// The command for `Do` that moves the mouse to this point, at any scale of the desktop.
std::string At(HWND window, POINT client);
std::string At(POINT screen);

// True if the desktop sends its keyboard input to the window. That begins a little later than `GetFocus` says.
bool HasKeyboard(HWND window);
