/*
 * Drives a simulated mouse over test windows and counts the messages that they see. The fixture
 * supplies a top-level window of 300 by 200 at (100, 100); MoveMouse takes screen coordinates, or
 * a window and a point in it. An empty Answer from a handler leaves the message to the usual
 * handling, and a value ends it there. Posted messages such as hover and leave are awaited with
 * PumpUntil where they depend on time or on a later check of the pointer.
 */
#include <gtest/gtest.h>

#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"
#include "platform/window/input.h"

using Answer = std::optional<LRESULT>;

namespace {
constexpr DWORD kChild = WS_CHILD | WS_VISIBLE;

class Pointer : public testing::Test {
 protected:
  // The pointer state outlives a test, so the mouse is moved off all windows. Members are
  // destroyed after this body, so `top` still exists here.
  ~Pointer() override { MoveMouse({700, 500}); }
  TestWindow top{WS_POPUP | WS_VISIBLE, {100, 100, 400, 300}};
};

void RequestHoverAndLeave(HWND window) {
  TRACKMOUSEEVENT request;
  request.dwFlags = TME_HOVER | TME_LEAVE;
  request.hwndTrack = window;
  // One millisecond, so that the tests need not wait for the usual hover time.
  request.dwHoverTime = 1;
  TrackMouseEvent(&request);
}

// A window that always tracks the mouse, like a button.
TestWindow::Handler Tracks() {
  // The flag is shared, so copies of the handler see the same state.
  return [tracking = std::make_shared<bool>(false)](HWND window, UINT message, WPARAM, LPARAM) -> Answer {
    // Asks on the first move only, until a leave message resets the flag. A test can thus tell a
    // single request from repeated ones.
    if (message == WM_MOUSEMOVE && !std::exchange(*tracking, true)) RequestHoverAndLeave(window);
    if (message == WM_MOUSELEAVE) *tracking = false;
    return {};
  };
}

// Waits for exactly this number of messages; it returns false if that is not reached in time.
bool HoverCame(const TestWindow& window, int times) {
  return PumpUntil([&] { return window.Count(WM_MOUSEHOVER) == times; });
}
}  // namespace

TEST_F(Pointer, PositionCountsFromTheClientArea) {
  LPARAM where = 0;
  const TestWindow child(kChild | WS_BORDER, {50, 60, 100, 100}, top,
                         [&](HWND, UINT message, WPARAM, LPARAM l) -> Answer {
                           if (message == WM_LBUTTONDOWN) where = l;
                           return {};
                         });
  // The child's corner is at (150, 160) on the screen and its border takes 1, so the client area
  // starts at (151, 161) and this point is (10, 10) in it.
  MoveMouse({161, 171});
  PressMouse();
  ReleaseMouse();
  EXPECT_EQ(CPoint(where), CPoint(10, 10));
  EXPECT_EQ(top.Count(WM_LBUTTONDOWN), 0);
}

TEST_F(Pointer, HoverAndLeaveComeOnceForEachRequest) {
  const TestWindow child(kChild, {10, 10, 60, 60}, top, Tracks());
  MoveMouse(child, {5, 5});
  EXPECT_TRUE(HoverCame(child, 1));
  MoveMouse(child, {25, 25});
  // The request was used up by the first hover, and the handler does not ask again before a leave.
  // The short wait gives a wrong second message the time to arrive.
  EXPECT_FALSE(PumpUntil([&] { return child.Count(WM_MOUSEHOVER) > 1; }, 50));
  MoveMouse(top, {200, 150});
  EXPECT_EQ(child.Count(WM_MOUSELEAVE), 1);
  // The request ended with the first leave, so a further move outside must not bring another.
  MoveMouse(top, {210, 150});
  EXPECT_EQ(child.Count(WM_MOUSELEAVE), 1);
  MoveMouse(child, {5, 5});
  // The leave message has reset the flag, so coming back makes a new request.
  EXPECT_TRUE(HoverCame(child, 2));
}

// After each of these the pointer is no longer over the window, even if the mouse has not moved.
TEST_F(Pointer, WaysToLeave) {
  const struct {
    const char* what;
    std::function<void(HWND child, HWND inner)> leave;
  } cases[] = {
      {"into a child",
       [](HWND, HWND inner) {
         // Still within the bounds of the child, but another window is now the target.
         MoveMouse(inner, {5, 5});
       }},
      {"off all windows",
       [](HWND, HWND) {
         MoveMouse({700, 500});
       }},
      {"the window moves away", [](HWND child, HWND) { MoveWindow(child, 200, 100, 60, 60); }},
      {"the window is disabled", [](HWND child, HWND) { EnableWindow(child, FALSE); }},
      {"the window hides", [](HWND child, HWND) { ShowWindow(child, SW_HIDE); }},
      {"its parent hides", [](HWND child, HWND) { ShowWindow(GetParent(child), SW_HIDE); }},
      {"another window comes above", [](HWND child, HWND) { MoveWindow(child, 10, 10, 5, 5); }},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    // One of the cases hides this window, so it is shown again before each round.
    ShowWindow(top, SW_SHOW);
    const TestWindow child(kChild, {10, 10, 70, 70}, top, Tracks());
    const TestWindow inner(kChild, {30, 30, 50, 50}, child);
    MoveMouse(child, {10, 10});
    // Waiting for the hover proves that the pointer was really over the child and tracked before
    // it leaves.
    EXPECT_TRUE(HoverCame(child, 1));
    c.leave(child, inner);
    // In most cases the mouse stays still, and the leave message is posted only when the pointer's
    // target is checked again, hence the waiting.
    EXPECT_TRUE(PumpUntil([&] { return child.Count(WM_MOUSELEAVE) == 1; }));
  }
}

TEST_F(Pointer, CaptureGetsEverythingUntilItIsLost) {
  const TestWindow child(kChild, {10, 10, 60, 60}, top), other(kChild, {100, 10, 160, 60}, top);
  MoveMouse(child, {5, 5});
  PressMouse();
  SetCapture(child);
  // The pointer is now over the other window, yet the move and the release belong to the one with
  // the capture.
  MoveMouse(other, {5, 5});
  ReleaseMouse();
  EXPECT_EQ(child.Count(WM_LBUTTONUP), 1);
  EXPECT_EQ(other.Count(WM_MOUSEMOVE), 0);
  // Handing the capture over tells the former owner, just as releasing it tells the last one.
  SetCapture(other);
  EXPECT_EQ(child.Count(WM_CAPTURECHANGED), 1);
  ReleaseCapture();
  EXPECT_EQ(other.Count(WM_CAPTURECHANGED), 1);
  EXPECT_EQ(GetCapture(), nullptr);
}

TEST_F(Pointer, PassesThroughDisabledAndTransparentChildren) {
  const TestWindow disabled(kChild | WS_DISABLED, {10, 10, 60, 60}, top);
  const TestWindow transparent(kChild, {100, 10, 160, 60}, top, [](HWND, UINT message, WPARAM, LPARAM) -> Answer {
    return message == WM_NCHITTEST ? Answer(HTTRANSPARENT) : Answer();
  });
  Click(disabled, {5, 5});
  Click(transparent, {5, 5});
  // One click for each child; both have fallen through to the window behind.
  EXPECT_EQ(top.Count(WM_LBUTTONDOWN), 2);
  EXPECT_EQ(disabled.Count(WM_LBUTTONDOWN) + transparent.Count(WM_LBUTTONDOWN), 0);
}

TEST_F(Pointer, DoubleClickNeedsTheSameWindowTwice) {
  const TestWindow child(kChild, {10, 10, 60, 60}, top);
  DoubleClick(child, {5, 5});
  EXPECT_EQ(child.Count(WM_LBUTTONDOWN), 1);
  // The second press arrives as a double click instead of a plain press, so each count is 1.
  EXPECT_EQ(child.Count(WM_LBUTTONDBLCLK), 1);
}

// With nested containers, the inner one may use the wheel itself.
TEST_F(Pointer, WheelGoesOutwardsUntilSomeoneTakesIt) {
  // The inner window sees the wheel in both rounds; only what happens afterwards differs.
  for (const bool innerTakesIt : {false, true}) {
    const TestWindow outer(kChild, {0, 0, 200, 200}, top, [](HWND, UINT message, WPARAM, LPARAM) -> Answer {
      return message == WM_MOUSEWHEEL ? Answer(0) : Answer();
    });
    short turned = 0;
    const TestWindow inner(kChild, {0, 0, 100, 100}, outer, [&](HWND, UINT message, WPARAM w, LPARAM) -> Answer {
      // HIWORD is unsigned, so the cast is needed to get a negative turn back.
      if (message == WM_MOUSEWHEEL) turned = static_cast<short>(HIWORD(w));
      return message == WM_MOUSEWHEEL && innerTakesIt ? Answer(0) : Answer();
    });
    const TestWindow cell(kChild, {0, 0, 50, 50}, inner);
    MoveMouse(cell, {5, 5});
    // The pointer is over the cell, which does not handle the wheel, so the message has to travel
    // outwards from there.
    TurnWheel(-2);
    EXPECT_EQ(turned, -2 * WHEEL_DELTA);
    EXPECT_EQ(outer.Count(WM_MOUSEWHEEL), innerTakesIt ? 0 : 1);
    EXPECT_EQ(top.Count(WM_MOUSEWHEEL), 0);
  }
}

// A touchpad sends less than a notch at a time.
TEST_F(Pointer, SmallStepsOfTheWheelAddUp) {
  int turned = 0;
  const auto add = [&](HWND, UINT message, WPARAM w, LPARAM) {
    // Counts whole notches with their sign, so that turns in opposite directions would cancel out.
    if (message == WM_MOUSEWHEEL) turned += static_cast<short>(HIWORD(w)) / WHEEL_DELTA;
    return message == WM_MOUSEWHEEL ? Answer(0) : Answer();
  };
  const TestWindow list(kChild, {0, 0, 100, 100}, top, add),
      other(WS_POPUP | WS_VISIBLE, {500, 100, 600, 200}, {}, add);
  const struct {
    const char* what;
    // In notches, not in units of WHEEL_DELTA. In the first case 0.4 three times is 144 units: one
    // notch and a rest of 24. The 0.8 adds 96, which makes the second notch with nothing left.
    std::vector<double> steps;
    int notches;
  } cases[] = {{"the rest is kept", {0.4, 0.4, 0.4, 0.8}, 2},
               {"whole notches come at once", {-2.5, -0.5}, -3},
               {"a step sideways changes nothing", {-0.6, 0, -0.6}, -1},
               {"another direction starts anew", {0.9, -0.2, 0.9}, 0}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    // Turning the wheel over the other window also drops what the case before has left for the
    // list, so every case starts without a rest.
    MoveMouse(other, {5, 5});
    TurnWheel(0.9);  // lost when the mouse moves to another window
    MoveMouse(list, {5, 5});
    turned = 0;
    for (const double step : c.steps) TurnWheel(step);
    EXPECT_EQ(turned, c.notches);
  }
}

TEST_F(Pointer, SecondPressIsNotForWhatTheFirstOneHasOpened) {
  std::unique_ptr<TestWindow> opened;
  top.handler = [&](HWND, UINT message, WPARAM, LPARAM) {
    // The new window covers the whole of `top`, so the second press falls on it although the mouse
    // has not moved.
    if (message == WM_LBUTTONDOWN)
      opened = std::make_unique<TestWindow>(WS_POPUP | WS_VISIBLE, CRect(90, 90, 410, 310));
    return Answer();
  };
  DoubleClick(top, {50, 50});
  ASSERT_TRUE(opened);
  // The release of the dropped press must not arrive either.
  EXPECT_EQ(opened->Count(WM_LBUTTONDOWN) + opened->Count(WM_LBUTTONUP), 0);
  DoubleClick(*opened, {50, 50});
  // Only the handler of `top` opens windows, so this double click is an ordinary one: a press and
  // a double click.
  EXPECT_EQ(opened->Count(WM_LBUTTONDOWN) + opened->Count(WM_LBUTTONDBLCLK), 2);
}

TEST_F(Pointer, SecondPressIsForWhatAKeyHasOpenedBetweenThem) {
  std::unique_ptr<TestWindow> opened;
  top.handler = [&](HWND, UINT message, WPARAM, LPARAM) {
    // The key goes down between the two presses, which clears the time of the first one. The
    // window opened by it is then no longer taken for the result of the click.
    if (message == WM_LBUTTONUP) PressKey(VK_SPACE);
    if (message == WM_KEYDOWN) opened = std::make_unique<TestWindow>(WS_POPUP | WS_VISIBLE, CRect(90, 90, 410, 310));
    return Answer();
  };
  DoubleClick(top, {50, 50});
  ASSERT_TRUE(opened);
  // It arrives as a plain press, because the first one went to another window.
  EXPECT_EQ(opened->Count(WM_LBUTTONDOWN), 1);
}

TEST_F(Pointer, FrameIsDraggedByWhatItCallsItsCaption) {
  top.handler = [](HWND, UINT message, WPARAM, LPARAM) -> Answer {
    // The whole window calls itself a caption, so a press anywhere in it starts a drag.
    return message == WM_NCHITTEST ? Answer(HTCAPTION) : Answer();
  };
  MoveMouse({150, 110});
  // The timer is set before the press, as it is the only way to move and release the mouse while
  // the press is still being handled.
  SetTimer(top, 1, 10, [](HWND window, UINT, UINT_PTR id, DWORD) {
    // The press below returns only after the button is released.
    KillTimer(window, id);
    MoveMouse({170, 140});
    ReleaseMouse();
  });
  PressMouse();
  CRect rect;
  GetWindowRect(top, &rect);
  // The mouse went from (150, 110) to (170, 140), so the corner moves by (20, 30) from (100, 100).
  EXPECT_EQ(rect.TopLeft(), CPoint(120, 130));
  EXPECT_EQ(GetCapture(), nullptr);
}

TEST_F(Pointer, MainWindowUnderAModalOneGetsNothing) {
  const TestWindow dialog(WS_POPUP | WS_VISIBLE, {200, 150, 300, 250}, top);
  EnableWindow(top, FALSE);
  top.seen.clear();
  // The point is at (105, 105) on the screen, outside the dialog, so the click is meant for the
  // disabled window.
  Click(top, {5, 5});
  CloseByDesktop(top);
  EXPECT_EQ(top.Count(WM_LBUTTONDOWN) + top.Count(WM_MOUSEMOVE) + top.Count(WM_CLOSE), 0);
  EXPECT_EQ(dialog.Count(WM_SYSTIMER), 1) << "it may flash";
  EXPECT_EQ(GetActiveWindow(), dialog);
  EnableWindow(top, TRUE);
}

TEST_F(Pointer, PressForAWindowThatHasJustClosedActivatesNothing) {
  const TestWindow popup(WS_POPUP | WS_VISIBLE, {200, 150, 300, 250}, top);
  top.handler = [&](HWND, UINT message, WPARAM, LPARAM) {
    if (message != WM_APP) return Answer();
    Click(popup, {5, 5});  // waits in the queue
    // Hidden before the queued click is handled, so by then its target is gone.
    ShowWindow(popup, SW_HIDE);
    return Answer(0);
  };
  PostMessage(top, WM_APP);
  PumpMessages();
  EXPECT_EQ(GetActiveWindow(), top);
}

TEST_F(Pointer, ShadeCoversWhatIsBelowButNotTheDialogAbove) {
  CRect whole;
  GetWindowRect(top, &whole);
  // The layered window lies over `top` with the same rectangle and is owned by it; the dialog is
  // in turn owned by the shade.
  TestWindow shade(WS_POPUP | WS_VISIBLE, whole, top, {}, WS_EX_LAYERED);
  const TestWindow dialog(WS_POPUP | WS_VISIBLE, {200, 150, 300, 250}, shade);
  top.seen.clear();
  Click(top, {5, 5});
  EXPECT_EQ(shade.Count(WM_LBUTTONDOWN), 1);
  // A disabled shade must still swallow the click. It gets no message itself, and the dialog, as
  // the last pop-up, becomes active.
  EnableWindow(shade, FALSE);
  Click(top, {5, 5});
  EXPECT_EQ(shade.Count(WM_LBUTTONDOWN), 1);
  EXPECT_EQ(GetActiveWindow(), dialog);
  Click(dialog, {5, 5});
  EXPECT_EQ(dialog.Count(WM_LBUTTONDOWN), 1);
  EXPECT_EQ(top.Count(WM_LBUTTONDOWN) + top.Count(WM_MOUSEMOVE), 0);
}

TEST_F(Pointer, PositionsCanBeLimited) {
  const CRect cage(120, 120, 140, 140);
  ClipCursor(&cage);
  MoveMouse({300, 110});
  CPoint position;
  GetCursorPos(&position);
  // Lifted before the test ends, or the mouse could not leave the windows in the destructor.
  ClipCursor(nullptr);
  // 300 is limited to 139, since the right edge is exclusive, and 110 is raised to 120.
  EXPECT_EQ(position, CPoint(139, 120));
}
