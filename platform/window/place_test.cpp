/*
 * Checks order, placement and focus of windows through the public calls, and reads the outcome
 * from window handles, focus and the messages that each test window has seen. Rectangles are given
 * as left, top, right, bottom, relative to the parent for children. Steps within a test build on
 * each other, so their order matters. PumpMessages appears where a result may depend on queued
 * work; the other checks expect the effect as soon as the call returns.
 */
#include <gtest/gtest.h>

#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"
#include "platform/window/input.h"

using Answer = std::optional<LRESULT>;

namespace {
constexpr DWORD kChild = WS_CHILD | WS_VISIBLE;
constexpr DWORD kPopup = WS_POPUP | WS_VISIBLE;

// GW_CHILD gives the topmost child and GW_HWNDNEXT the one below it. Hidden children are listed,
// too.
std::vector<HWND> ChildrenFromTheTop(HWND parent) {
  std::vector<HWND> children;
  for (HWND child = GetWindow(parent, GW_CHILD); child; child = GetWindow(child, GW_HWNDNEXT))
    children.push_back(child);
  return children;
}
}  // namespace

TEST(Order, OfThreeSiblings) {
  const TestWindow parent(kPopup, {0, 0, 100, 100});
  const TestWindow a(kChild, {0, 0, 50, 50}, parent), b(kChild, {0, 0, 50, 50}, parent),
      c(WS_CHILD, {0, 0, 50, 50}, parent);
  using Handles = std::vector<HWND>;
  EXPECT_EQ(ChildrenFromTheTop(parent), Handles({a, b, c}));  // a new window is at the bottom
  // All three cover this point, but c is still hidden, so this alone would not prove the order of
  // a and c.
  EXPECT_EQ(WindowFromPoint({10, 10}), a);
  ShowWindow(c, SW_SHOW);
  EXPECT_EQ(WindowFromPoint({10, 10}), a);  // showing does not raise
  BringWindowToTop(c);
  EXPECT_EQ(ChildrenFromTheTop(parent), Handles({c, a, b}));
  EXPECT_EQ(WindowFromPoint({10, 10}), c);
  // c leaves {c, a, b} and is put back behind b.
  SetWindowPos(c, b, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE);
  EXPECT_EQ(ChildrenFromTheTop(parent), Handles({a, b, c}));
  SetWindowPos(a, HWND_BOTTOM, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE);
  EXPECT_EQ(ChildrenFromTheTop(parent), Handles({b, c, a}));
  EXPECT_EQ(GetWindow(b, GW_HWNDLAST), a);
  EXPECT_EQ(GetWindow(a, GW_HWNDPREV), c);
}

TEST(Place, SizeIsToldAtOnceAndOnlyWhenItChanges) {
  const TestWindow parent(kPopup, {0, 0, 100, 100});
  TestWindow child(kChild, {0, 0, 50, 50}, parent);
  // Creating the window may already have sent messages; only those of the moves below should
  // count.
  child.seen.clear();
  // The last two arguments are width and height, so the size stays 50 by 50.
  MoveWindow(child, 5, 5, 50, 50);
  EXPECT_EQ(child.Count(WM_SIZE), 0);
  EXPECT_EQ(child.Count(WM_MOVE), 1);
  // The corner stays and the width grows from 50 to 60, so now WM_SIZE is due. It is sent, not
  // posted, and therefore counts without pumping.
  MoveWindow(child, 5, 5, 60, 50);
  EXPECT_EQ(child.Count(WM_SIZE), 1);
}

TEST(Place, MinimisingLaysOutNothingAndTakesPopupsAlong) {
  TestWindow main(kPopup, {0, 0, 100, 100});
  const TestWindow popup(kPopup, {10, 10, 50, 50}, main);
  main.seen.clear();
  ShowWindow(main, SW_MINIMIZE);
  PumpMessages();
  EXPECT_TRUE(IsIconic(main));
  // The point lies in both windows, so finding none shows that the pop-up has gone with its owner.
  EXPECT_EQ(WindowFromPoint({20, 20}), nullptr);
  ShowWindow(main, SW_RESTORE);
  PumpMessages();
  EXPECT_FALSE(IsIconic(main));
  EXPECT_EQ(WindowFromPoint({20, 20}), popup);
  // Covers both directions: the size after restoring is the one last told.
  EXPECT_EQ(main.Count(WM_SIZE), 0);
}

TEST(Place, DialogBringsItsMinimisedOwnerBack) {
  const TestWindow main(kPopup, {0, 0, 100, 100});
  ShowWindow(main, SW_MINIMIZE);
  // Created without WS_VISIBLE, so that the owner is still minimised when the dialog is shown
  // below.
  const TestWindow dialog(WS_POPUP, {10, 10, 50, 50}, main);
  TestWindow field(kChild, {10, 10, 30, 30}, dialog);
  field.PaintWith(RGB(10, 20, 200));
  ShowWindow(dialog, SW_SHOW);
  EXPECT_FALSE(IsIconic(main));
  // The point lies inside the field, which spans 10 to 30. No messages are pumped before this, so
  // the colour is there only if ShowWindow itself paints.
  EXPECT_EQ(LookAt(dialog, 20, 20), RGB(10, 20, 200));
}

TEST(Place, PointsAreMappedBetweenWindows) {
  const TestWindow main(kPopup, {100, 50, 300, 250});
  const TestWindow a(kChild | WS_BORDER, {10, 10, 50, 50}, main), b(kChild, {60, 10, 100, 50}, main);
  POINT point{1, 2};
  MapWindowPoints(a, b, &point, 1);
  // The border moves the client origin of a to (111, 61); that of b is (160, 60). So x is 1 + 111
  // - 160 = -48 and y is 2 + 61 - 60 = 3.
  EXPECT_EQ(point, (POINT{-48, 3}));
  ClientToScreen(b, &point);
  // Back on the screen: 160 - 48 = 112 and 60 + 3 = 63.
  EXPECT_EQ(point, (POINT{112, 63}));
}

TEST(Place, ManyAtOnce) {
  const TestWindow parent(kPopup, {0, 0, 100, 100});
  const TestWindow a(kChild, {0, 0, 10, 10}, parent), b(kChild, {20, 0, 30, 10}, parent);
  HDWP batch = BeginDeferWindowPos(1);  // the number is only a hint
  // SWP_NOSIZE makes the two zeros for the size meaningless; each window keeps its 10 by 10.
  for (const HWND window : {HWND(a), HWND(b)})
    batch = DeferWindowPos(batch, window, nullptr, 7, 8, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
  EXPECT_TRUE(EndDeferWindowPos(batch));
  CRect rect;
  GetWindowRect(b, &rect);
  // The parent's corner is at (0, 0), so screen and parent coordinates agree here.
  EXPECT_EQ(rect, CRect(7, 8, 17, 18));
}

TEST(Focus, KillFocusNamesTheNext) {
  const TestWindow main(kPopup, {0, 0, 100, 100}), popup(kPopup, {200, 0, 300, 100}, main);
  HWND next = nullptr;
  const TestWindow a(kChild, {0, 0, 50, 50}, main, [&](HWND, UINT message, WPARAM w, LPARAM) -> Answer {
    // The wParam of WM_KILLFOCUS is the window that gets the focus.
    if (message == WM_KILLFOCUS) next = reinterpret_cast<HWND>(w);
    return {};
  });
  const TestWindow b(kChild, {0, 0, 50, 50}, main), inPopup(kChild, {0, 0, 50, 50}, popup);
  // The first target shares the top-level window with a, the second one lies in the pop-up, so
  // that the active window changes as well.
  for (const HWND other : {HWND(b), HWND(inPopup)}) {
    SetFocus(a);
    EXPECT_EQ(GetActiveWindow(), main);
    SetFocus(other);
    EXPECT_EQ(GetFocus(), other);
    EXPECT_EQ(GetActiveWindow(), GetTopLevelWindow(other));
    EXPECT_EQ(next, other);
  }
}

TEST(Focus, ComesBackWhenAPopupHides) {
  const TestWindow main(kPopup, {0, 0, 100, 100});
  const TestWindow edit(kChild, {0, 0, 50, 50}, main);
  SetFocus(edit);
  // Like a menu that closes because it loses the focus, which happens while it hides.
  const TestWindow menu(WS_POPUP, {0, 50, 50, 100}, main, [](HWND self, UINT message, WPARAM, LPARAM) -> Answer {
    // This call is nested in the hiding below. WS_VISIBLE is cleared before the input is released,
    // so it finds the window hidden already and does nothing.
    if (message == WM_KILLFOCUS) ShowWindow(self, SW_HIDE);
    return {};
  });
  ShowWindow(menu, SW_SHOW);
  PumpMessages();
  EXPECT_EQ(GetFocus(), menu);
  ShowWindow(menu, SW_HIDE);
  PumpMessages();
  EXPECT_EQ(GetFocus(), edit);
  EXPECT_EQ(GetActiveWindow(), main);
}

TEST(Focus, LeavesWhatIsDisabledOrHidden) {
  const TestWindow main(kPopup, {0, 0, 100, 100});
  const TestWindow child(kChild, {0, 0, 50, 50}, main);
  SetFocus(child);
  EnableWindow(child, FALSE);
  // Disabling alone must take the focus away; the next line checks that it cannot be given back
  // while the window is disabled.
  EXPECT_NE(GetFocus(), child);
  EXPECT_FALSE(SetFocus(child));
  EnableWindow(child, TRUE);
  SetFocus(child);
  ShowWindow(child, SW_HIDE);
  // With the child hidden, the focus goes to its parent.
  EXPECT_EQ(GetFocus(), main);
}

TEST(Focus, ComesBackAfterWhatNobodyHasSeen) {
  const TestWindow main(kPopup, {0, 0, 100, 100});
  const TestWindow field(kChild, {0, 0, 50, 50}, main);
  const struct {
    const char* what;
    std::function<void()> pass;
  } cases[] = {{"the window was locked for a moment",
                [&] {
                  EnableWindow(main, FALSE);
                  EnableWindow(main, 2);  // anything but 0
                }},
               {"a dialog ended before it was shown", [&] {
                  // The dialog is never visible and is destroyed at the end of this function,
                  // while it has the focus.
                  const TestWindow dialog(WS_POPUP, {0, 0, 50, 50}, main);
                  SetFocus(dialog);
                }}};
  for (const auto& c : cases) {
    // Each case starts with the focus in the field, whatever the one before has left.
    SetFocus(field);
    c.pass();
    EXPECT_EQ(GetFocus(), field) << c.what;
  }
}

TEST(Focus, OfALockedWindowIsWithItsDialog) {
  const TestWindow main(kPopup, {0, 0, 100, 100}), dialog(kPopup, {10, 10, 50, 50}, main);
  EnableWindow(main, FALSE);
  PumpMessages();
  // Activation that comes from the desktop must also be passed on from the locked window to its
  // dialog.
  ActivateByDesktop(main);
  EXPECT_EQ(GetActiveWindow(), dialog);
  EXPECT_EQ(GetFocus(), dialog);
}
