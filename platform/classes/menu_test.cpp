/*
 * Opens a pop-up menu, works it with simulated clicks and keys, and checks which command its owner
 * gets. Choose builds the same menu for each case. TrackPopupMenu does not return before the menu
 * closes, so a timer of the owner runs the test's action from inside that call. The menu's window
 * is found through the mouse capture, which has to be free again afterwards.
 */
#include "platform/classes/menu.h"

#include <gtest/gtest.h>

#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"

namespace {

const CPoint kPlace(150, 120);

// Opens the menu, calls `act` as soon as it is open, and returns the command that the owner got.
UINT Choose(const std::function<void(HWND menu)>& act, CPoint at = kPlace) {
  CMenu menu;
  menu.CreatePopupMenu();
  menu.AppendMenu(MF_STRING, 11, L"应用");
  menu.AppendMenu(MF_SEPARATOR);
  menu.AppendMenu(MF_STRING, 12, L"左旋转");
  menu.AppendMenu(MF_STRING, 13, L"右旋转");

  UINT received = 0;
  TestWindow owner(WS_POPUP | WS_VISIBLE, CRect(0, 0, 400, 300));
  owner.handler = [&](HWND, UINT message, WPARAM command, LPARAM) -> std::optional<LRESULT> {
    if (message == WM_TIMER) {
      // Stopped before the action, so that a later tick cannot run it a second time.
      KillTimer(owner, 1);
      act(GetCapture());
    }
    if (message == WM_COMMAND) received = static_cast<UINT>(command);
    EXPECT_NE(message, WM_KEYDOWN) << "a key for the menu";
    return {};
  };
  SetActiveWindow(owner);
  SetTimer(owner, 1, 1, nullptr);
  const BOOL chosen = menu.TrackPopupMenu(TPM_LEFTBUTTON, at.x, at.y, CWnd::FromHandle(owner));
  // Delivers what is still queued for the owner before the result is read.
  PumpMessages();
  EXPECT_EQ(chosen, received != 0);
  EXPECT_FALSE(GetCapture());
  return received;
}

std::function<void(HWND)> Keys(std::vector<UINT> keys) {
  return [=](HWND) {
    for (const UINT key : keys) PressKey(key);
  };
}

}  // namespace

TEST(Menu, MouseAndKeysChoose) {
  const auto click = [](CPoint at) { return [=](HWND menu) { Click(menu, at); }; };
  const struct {
    std::function<void(HWND)> act;
    UINT command;
  } cases[] = {
      {click({40, 15}), 11},
      {click({40, 60}), 12},
      {[](HWND menu) {
         // The first click has to leave the menu open, or the second could not choose 13.
         Click(menu, {40, 36}), Click(menu, {40, 80});
       },
       13},  // a line cannot be chosen
      {click({-20, 15}), 0},
      {Keys({VK_DOWN, VK_DOWN, VK_RETURN}), 12},
      {Keys({VK_UP, VK_RETURN}), 13},
      {Keys({VK_DOWN, VK_ESCAPE}), 0},
      {Keys({VK_RETURN, VK_DOWN, VK_RETURN}), 11},
      {[](HWND) { SetActiveWindow(TestWindow(WS_POPUP | WS_VISIBLE, CRect(0, 0, 9, 9))); }, 0},
  };
  for (const auto& c : cases) EXPECT_EQ(Choose(c.act), c.command) << "case " << &c - cases;
}

TEST(Menu, StaysOnTheScreen) {
  CRect screen;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &screen, 0);
  Choose(
      [&](HWND menu) {
        CRect place;
        GetWindowRect(menu, place);
        // The asked place is 3 pixels from the corner, so the menu has to move; the intersection
        // equals the place only if nothing sticks out.
        EXPECT_EQ(place & screen, place);
        PressKey(VK_ESCAPE);
      },
      screen.BottomRight() - CSize(3, 3));
}
