/*
 * Checks which messages a window gets while it is created and destroyed, and in which order.
 * Handlers passed to `TestWindow` record messages, refuse them or change windows from inside, and
 * the tests then compare the outcome with what is expected. Posted messages wait for
 * `PumpMessages`, which separates what happens during creation from what follows.
 */
#include <gtest/gtest.h>

#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"
#include "platform/window/input.h"

using testing::Test;
using Answer = std::optional<LRESULT>;

namespace {
constexpr DWORD kChild = WS_CHILD | WS_VISIBLE;
constexpr DWORD kPopup = WS_POPUP | WS_VISIBLE;

// The messages about creation, size and destruction, of all that were seen.
std::vector<UINT> Life(const std::vector<UINT>& seen) {
  // Order and duplicates are kept, so a second WM_SIZE would make a comparison fail.
  std::vector<UINT> life;
  for (const UINT message : seen)
    for (const UINT known :
         {WM_NCCREATE, WM_CREATE, WM_SIZE, WM_MOVE, WM_SHOWWINDOW, WM_PAINT, WM_DESTROY, WM_NCDESTROY})
      if (message == known) life.push_back(message);
  return life;
}
}  // namespace

TEST(Creation, OrderOfMessages) {
  const TestWindow::Handler resizes = [](HWND window, UINT message, WPARAM, LPARAM) -> Answer {
    // Creation reports the size once WM_CREATE is over, so this change must not add a WM_SIZE of
    // its own: the case expects the same list as a plain child.
    if (message == WM_CREATE) SetWindowPos(window, nullptr, 0, 0, 50, 60, SWP_NOMOVE | SWP_NOZORDER);
    return {};
  };
  const TestWindow::Handler refuses = [](HWND, UINT message, WPARAM, LPARAM) -> Answer {
    // The -1 makes creation fail, yet the window still gets WM_DESTROY and WM_NCDESTROY, so a
    // handler can free what it has set up.
    return message == WM_CREATE ? Answer(-1) : Answer();
  };
  const std::vector<UINT> shown = {WM_NCCREATE, WM_CREATE, WM_SIZE, WM_MOVE, WM_SHOWWINDOW, WM_PAINT};
  const TestWindow parent(kPopup, {0, 0, 300, 300});
  const struct {
    const char* what;
    DWORD style;
    HWND parent;
    TestWindow::Handler handler;
    bool isMade;
    std::vector<UINT> messages;
  } cases[] = {
      {"child", kChild, parent, {}, true, shown},
      {"pop-up", kPopup, parent, {}, true, shown},
      {"hidden", WS_CHILD, parent, {}, true, {WM_NCCREATE, WM_CREATE, WM_SIZE, WM_MOVE}},
      {"resized inside WM_CREATE", kChild, parent, resizes, true, shown},
      {"refused", kChild, parent, refuses, false, {WM_NCCREATE, WM_CREATE, WM_DESTROY, WM_NCDESTROY}},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    const TestWindow window(c.style, {10, 10, 110, 110}, c.parent, c.handler);
    PumpMessages();
    EXPECT_EQ(IsWindow(window), c.isMade);
    EXPECT_EQ(Life(window.seen), c.messages);
  }
}

TEST(Creation, GivenRectangleWinsOverOneSetWhileAttaching) {
  CREATESTRUCT create;
  create.style = WS_POPUP;
  create.cx = 100, create.cy = 50;
  WNDCLASS unnamed;
  RegisterClass(unnamed);  // an empty name is replaced by a fixed one
  const HWND window = CreateWindowEx(
      create, [](HWND made, void*) { SetWindowPos(made, nullptr, 5, 5, 20, 20, 0); }, nullptr);
  ASSERT_TRUE(window);
  CRect rect;
  GetWindowRect(window, &rect);
  // The callback has moved the window to (5, 5) with size 20 x 20, but creation puts back the
  // position and size from `create`.
  EXPECT_EQ(rect, CRect(0, 0, 100, 50));
  DestroyWindow(window);
}

TEST(Creation, PostedMessagesWaitForTheLoop) {
  bool isCreating = false, cameWhileCreating = false;
  const TestWindow window(WS_POPUP, {0, 0, 10, 10}, nullptr, [&](HWND self, UINT message, WPARAM, LPARAM) -> Answer {
    if (message == WM_CREATE) {
      isCreating = true;
      PostMessage(self, WM_USER);
      // A sent message is handled at once, inside WM_CREATE, and must not let the posted WM_USER
      // through with it.
      SendMessage(self, WM_USER + 1);
      isCreating = false;
    }
    if (message == WM_USER) cameWhileCreating = isCreating;
    return {};
  });
  EXPECT_EQ(window.Count(WM_USER), 0);
  PumpMessages();
  EXPECT_EQ(window.Count(WM_USER), 1);
  EXPECT_FALSE(cameWhileCreating);
}

TEST(Destruction, ParentFirstThenChildrenThenParentAgain) {
  std::vector<std::pair<char, UINT>> order;
  const auto note = [&](char name) {
    return [&order, name](HWND, UINT message, WPARAM, LPARAM) -> Answer {
      if (message == WM_DESTROY || message == WM_NCDESTROY) order.push_back({name, message});
      return {};
    };
  };
  TestWindow parent(kPopup, {0, 0, 100, 100}, nullptr, note('p'));
  TestWindow child(kChild, {0, 0, 10, 10}, parent, note('c'));
  TestWindow popup(kPopup, {0, 0, 10, 10}, parent, note('o'));
  DestroyWindow(parent);
  // The owned pop-up goes completely before its owner gets WM_DESTROY. The child's two messages
  // lie between the two of its parent.
  const std::vector<std::pair<char, UINT>> expected = {{'o', WM_DESTROY}, {'o', WM_NCDESTROY}, {'p', WM_DESTROY},
                                                       {'c', WM_DESTROY}, {'c', WM_NCDESTROY}, {'p', WM_NCDESTROY}};
  EXPECT_EQ(order, expected);
  EXPECT_FALSE(IsWindow(child));
}

TEST(Destruction, InItsOwnHandler) {
  TestWindow parent(kPopup, {0, 0, 100, 100});
  // Each message, and whether its handler destroys the window alone or together with its parent.
  const struct {
    UINT message;
    bool withParent;
  } cases[] = {
      {WM_LBUTTONDOWN, false}, {WM_PAINT, false}, {WM_KILLFOCUS, false}, {WM_DESTROY, false}, {WM_DESTROY, true}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.message);
    TestWindow inner(WS_CHILD | WS_VISIBLE, {0, 0, 90, 90}, parent);
    TestWindow window(kChild, {10, 10, 40, 40}, inner, [&](HWND self, UINT message, WPARAM, LPARAM) -> Answer {
      // In the WM_DESTROY cases the call on `self` is refused because destruction is under way,
      // while the one on `inner` starts a nested destruction that finishes both windows.
      if (message == c.message) DestroyWindow(c.withParent ? HWND(inner) : self);
      return {};
    });
    // These steps bring about messages of the table: the click WM_LBUTTONDOWN, the move of the
    // focus to `parent` WM_KILLFOCUS, and the last call WM_DESTROY if the window still exists.
    SetFocus(window);
    Click(window, {5, 5});
    SetFocus(parent);
    DestroyWindow(window);
    EXPECT_FALSE(IsWindow(window));
    EXPECT_EQ(!IsWindow(inner), c.withParent);
    EXPECT_EQ(window.Count(WM_NCDESTROY), 1);
  }
}
