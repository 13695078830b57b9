// Real mouse and keys, for tests that run on a virtual screen.
#pragma once

#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>
#include <memory>
#include <string>

#include "platform/window/window.h"

// Moves the mouse and presses keys as a person would: "mousemove 10 20 click 1", "type hello", "key ctrl+c".
inline void Do(const std::string& what) {
  ASSERT_EQ(std::system(("xdotool " + what).c_str()), 0) << what;
}

inline std::string At(HWND window, POINT client) {
  ClientToScreen(window, &client);
  return "mousemove " + std::to_string(client.x) + " " + std::to_string(client.y) + " ";
}

// The desktop gives the keyboard to a new window a little later than the program does.
inline bool HasKeyboard(HWND window) {
  const std::unique_ptr<FILE, int (*)(FILE*)> tool(popen("xdotool getwindowfocus getwindowgeometry --shell", "r"),
                                                   pclose);
  int id = 0, x = 0, y = 0, width = 0, height = 0;
  std::fscanf(tool.get(), "WINDOW=%d X=%d Y=%d WIDTH=%d HEIGHT=%d", &id, &x, &y, &width, &height);
  CRect place;
  GetWindowRect(window, &place);
  return place == CRect(CPoint(x, y), CSize(width, height));
}
