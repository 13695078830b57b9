/*
 * Checks the hit tests, the handles and the mouse drags of CMyTracker against known points and
 * rectangles. The hit tests need no window. A drag runs on a real one: the test queues its mouse
 * or key messages and then calls Track, which reads them in a loop of its own until the button
 * goes up or the drag is cancelled. The message that ends the drag therefore has to be queued
 * first, or Track would go on waiting. A finished drag changes the fixture's tracker, so a test
 * that drags repeatedly has to set the rectangle again.
 */
#include "controls/widgets/my_tracker.h"

#include <gtest/gtest.h>

#include <memory>
#include <thread>

#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"

using namespace controls;

namespace {

const CRect kRect(100, 100, 200, 180);
// The corners of kRect in the opposite order, so left is greater than right and top greater than
// bottom.
const CRect kInverted(200, 180, 100, 100);

// A smallest size of 1 x 1 keeps the default of 20 x 20 from altering the expected rectangles.
CMyTracker Tracker(const CRect& rect, UINT style) {
  CMyTracker tracker(rect, style);
  tracker.m_sizeMin = CSize(1, 1);
  return tracker;
}

struct TrackerTest : testing::Test {
  TestWindow window{WS_POPUP | WS_VISIBLE, CRect(0, 0, 400, 300)};
  CWnd* wnd = CWnd::FromHandle(window);
  // 0x51 is solidLine, resizeOutside and handlesOnBorder together.
  CMyTracker tracker = Tracker(kRect, 0x51);

  // The messages are posted before Track starts to read them.
  void Post(UINT message, CPoint at) { PostMessage(window, message, 0, MAKELPARAM(at.x, at.y)); }
  void Drag(CPoint to) {
    Post(WM_MOUSEMOVE, to);
    Post(WM_LBUTTONUP, to);
  }
};

}  // namespace

TEST(Tracker, StyleAndPointGiveTheHit) {
  const struct {
    UINT style;
    CRect rect;
    CPoint point;
    int hit, edge;  // the results of HitTest and HitTestForNoHandle
  } cases[] = {
      // Without handles HitTest finds everything near the rectangle, and HitTestForNoHandle its edges and corners.
      {0, kRect, {150, 140}, 8, -1},
      {0, kRect, {96, 140}, 8, -1},
      {0, kRect, {94, 140}, -1, -1},
      {0, kRect, {101, 101}, 8, 0},
      {0, kRect, {199, 101}, 8, 1},
      {0, kRect, {150, 103}, 8, 4},
      {0, kRect, {197, 140}, 8, 5},
      {0, kRect, {150, 179}, 8, 6},
      // Handles on the border are 10 pixels wide; the first begins at 95.
      {0x51, kRect, {95, 95}, 0, -1},
      {0x51, kRect, {104, 104}, 0, 0},
      {0x51, kRect, {105, 105}, 8, -1},
      {0x51, kRect, {204, 184}, 2, -1},
      {0x51, kRect, {150, 96}, 4, -1},
      {0x51, kRect, {130, 97}, -1, -1},
      // In an inverted rectangle HitTest returns the number of the original handle.
      {0x51, kInverted, {95, 95}, 2, -1},
      {0x51, kInverted, {204, 95}, 3, -1},
      {0x51, kInverted, {150, 140}, 8, -1},
      // As in the nine-patch editor: the handles stand at the rectangle itself.
      {0x70, kRect, {96, 96}, 0, -1},
      {0x70, kRect, {95, 95}, -1, -1},
      // The handles are outside the rectangle.
      {0x10, kRect, {99, 99}, 0, -1},
      {0x10, kRect, {101, 101}, 8, 4},
  };
  // 0x70 has no solidLine, so its first handle begins at 96 and not at 95 as with 0x51.
  for (const auto& c : cases) {
    const CMyTracker tracker = Tracker(c.rect, c.style);
    const auto where = testing::Message() << std::hex << c.style << std::dec << " at " << c.point.x << "," << c.point.y;
    EXPECT_EQ(tracker.HitTest(c.point), c.hit) << where;
    EXPECT_EQ(tracker.HitTestForNoHandle(c.point), c.edge) << where;
  }
  // Three pixels above the top edge still count as the edge here, while HitTestForNoHandle gives
  // -1 for the points of the table that lie outside the rectangle.
  EXPECT_EQ(Tracker(kRect, 0).HitTestHandlesForNoHandle({150, 97}), 4) << "just above the window";
}

TEST(Tracker, SmallRectanglesHaveOnlyCorners) {
  // The mask 0x5F has bits 0 to 4 and 6: the corners, the top and the bottom. A width of 35 leaves
  // room for a handle between two corners of 10 pixels, a height of 34 does not, so left and right
  // are missing.
  EXPECT_EQ(Tracker(CRect(0, 0, 35, 34), 0x51).GetHandleMask(), 0x5Fu);
  EXPECT_EQ(Tracker(CRect(0, 0, 10, 8), 0x08).GetHandleSize(), 4);
  EXPECT_EQ(Tracker(CRect(0, 0, 10, 8), 0x10).GetHandleSize(), 10);
}

TEST_F(TrackerTest, FollowsTheMouse) {
  const struct {
    // A press in the middle moves the whole rectangle: (150, 140) to (160, 120) adds 10 to x and
    // takes 20 from y. A handle moves only its own edges: from (100, 140) to (120, 190) just the
    // left edge goes to 120. The target -60 also needs the sign of the packed coordinate to
    // survive.
    CPoint from, to;
    // With a smallest width of 20, a right edge dragged to 50 stops at 120 if inverting is off.
    // Dragged to 95 with inverting on, it goes on to 80, so that the mirrored rectangle is 20 wide
    // as well.
    CSize min;
    bool invert;
    CRect result;
  } cases[] = {
      {{150, 140}, {160, 120}, {1, 1}, true, {110, 80, 210, 160}},
      {{150, 140}, {-60, 140}, {1, 1}, true, {-110, 100, -10, 180}},
      {{200, 180}, {230, 190}, {1, 1}, true, {100, 100, 230, 190}},
      {{100, 140}, {120, 190}, {1, 1}, true, {120, 100, 200, 180}},
      {{200, 180}, {50, 190}, {20, 20}, false, {100, 100, 120, 190}},
      {{200, 180}, {50, 190}, {1, 1}, true, {100, 100, 50, 190}},
      {{200, 180}, {95, 190}, {20, 20}, true, {100, 100, 80, 190}},
      {{150, 140}, {150, 140}, {1, 1}, true, kRect},
  };
  for (const auto& c : cases) {
    tracker.SetRect(kRect);
    tracker.m_sizeMin = c.min;
    Drag(c.to);
    EXPECT_EQ(tracker.Track(wnd, c.from, c.invert), c.result != kRect);
    EXPECT_EQ(tracker.m_rect, c.result);
    EXPECT_FALSE(GetCapture());
  }
  // The rubber band ignores the old rectangle and spans the pressed point and the point of
  // release.
  Drag({90, 95});
  EXPECT_TRUE(tracker.TrackRubberBand(wnd, {50, 60}, FALSE));
  EXPECT_EQ(tracker.m_rect, CRect(50, 60, 90, 95));
}

TEST_F(TrackerTest, EscAndTheRightButtonPutEverythingBack) {
  window.PaintWith(RGB(200, 220, 240));
  PumpMessages();
  for (const auto& [message, key] : {std::pair<UINT, WPARAM>(WM_KEYDOWN, VK_ESCAPE), {WM_RBUTTONDOWN, 0}}) {
    Post(WM_MOUSEMOVE, {170, 160});
    // An ordinary key must neither end the drag nor change its result.
    PostMessage(window, WM_KEYDOWN, 'A', 0);
    PostMessage(window, message, key, 0);
    EXPECT_FALSE(tracker.Track(wnd, {150, 140}));
    EXPECT_EQ(tracker.m_rect, kRect);
  }
  PumpMessages();
  // The drag moved the frame by 20 pixels to (120, 120, 220, 200). Row 120 runs along its top edge
  // and crosses the sides of the original one, so traces of either would show.
  for (int x = 100; x < 260; ++x) ASSERT_EQ(LookAt(window, x, 120), RGB(200, 220, 240)) << "some of the frame stayed";
}

TEST_F(TrackerTest, TheButtonUpHandlerSeesTheResult) {
  CRect seen;
  window.handler = [&](HWND, UINT message, WPARAM, LPARAM) -> std::optional<LRESULT> {
    // Track has to store the rectangle before it dispatches the button-up message.
    if (message == WM_LBUTTONUP) seen = tracker.m_rect;
    return {};
  };
  Drag({160, 150});
  EXPECT_TRUE(tracker.Track(wnd, {150, 140}));
  EXPECT_EQ(seen, CRect(110, 110, 210, 190));
}

TEST_F(TrackerTest, DoesNothingWhileAnotherWindowHasTheMouse) {
  // No mouse message is queued here, so Track has to return before it starts to wait. The capture
  // belongs to the thread and is released at the end for the tests that follow.
  SetCapture(window);
  EXPECT_FALSE(tracker.Track(wnd, {150, 140}));
  EXPECT_EQ(GetCapture(), window);
  ReleaseCapture();
}

TEST_F(TrackerTest, GoesWithItsWindowWhileItWaitsForTheMouse) {
  auto owned = std::make_unique<CMyTracker>(tracker);
  const TestWindow other(WS_POPUP, {0, 0, 10, 10});
  window.handler = [&](HWND, UINT message, WPARAM, LPARAM) -> std::optional<LRESULT> {
    if (message != WM_DESTROY) return {};
    owned.reset();
    // The tracker is gone by now, but Track is still in its loop. This message, to a window that
    // still exists, lets the loop wake up, and from then on it must not touch its members.
    PostMessage(other, WM_MOUSEMOVE);
    return 0;
  };
  std::thread closing([this] { DestroyWindow(window); });  // happens when the drag reads its next message
  EXPECT_FALSE(owned->Track(wnd, {150, 140}));
  closing.join();
  EXPECT_FALSE(owned);
}

TEST_F(TrackerTest, TheEndOfTheProgramIsNotLost) {
  Post(WM_MOUSEMOVE, {170, 160});
  // The quit message ends the drag like Escape, and must still be in the queue with its exit code
  // when the outer loop reads on.
  PostQuitMessage(7);
  EXPECT_FALSE(tracker.Track(wnd, {150, 140}));
  EXPECT_EQ(tracker.m_rect, kRect);
  MSG message;
  EXPECT_FALSE(GetMessage(&message));
  EXPECT_EQ(message.wParam, 7u);
}
