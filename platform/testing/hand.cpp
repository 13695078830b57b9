/*
 * Drives the mouse through xdotool commands and asks the same tool where keyboard input goes.
 * Client positions become screen positions first, then desktop pixels.
 */
#include "platform/testing/hand.h"

#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <memory>

#include "platform/qt/scale.h"

void Do(const std::string& what) {
  ASSERT_EQ(std::system(("xdotool " + what).c_str()), 0) << what;
}

std::string At(POINT screen) {
  const auto there = [](int position) {
    // Rounds up, so that the pixel does not begin before the position: at scale 1.5, 3 gives 5,
    // while pixel 4 begins within position 2.
    return std::to_string(static_cast<int>(std::ceil(position * DesktopScale())));
  };
  return "mousemove " + there(screen.x) + " " + there(screen.y) + " ";
}

std::string At(HWND window, POINT client) {
  ClientToScreen(window, &client);
  return At(client);
}

bool HasKeyboard(HWND window) {
  const std::unique_ptr<FILE, int (*)(FILE*)> tool(popen("xdotool getwindowfocus getwindowgeometry --shell", "r"),
                                                   pclose);
  int id = 0, x = 0, y = 0, width = 0, height = 0;
  std::fscanf(tool.get(), "WINDOW=%d X=%d Y=%d WIDTH=%d HEIGHT=%d", &id, &x, &y, &width, &height);
  CRect place;
  GetWindowRect(window, &place);
  return place == FromDesktop(QRect(x, y, width, height));
}
