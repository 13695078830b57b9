/*
 * Tests the scroll bars as real windows in a host, with simulated mouse input. A test shows a bar,
 * acts on it, then compares the notices the host has gathered and the position the bar reports;
 * where the drawing matters, it compares pictures. The gallery entries at the end put the bars
 * through their visible states.
 */
#include "controls/widgets/arrow_scroll_bars.h"

#include <gtest/gtest.h>

#include "controls/base/messages.h"
#include "controls/testing/gallery.h"

using namespace controls;

namespace {

using Notices = std::vector<TestHost::Notice>;

class ScrollBars : public testing::Test {
 protected:
  // Leaves no notices behind: the tests compare the host's whole list afterwards, so creating a
  // bar and setting its scroll info must not notify.
  template <class Bar>
  void Show(Bar& bar, CSize size, const ZScrollInfo& info) {
    bar.Create(WS_VISIBLE, CRect(CPoint(20, 20), size), &host, 1);
    bar.SetScrollInfo(&info, true);
    PumpMessages();
  }
  // Pumps first, so that notices still in the queue count too, and empties the list, so that the
  // next call returns just the later ones.
  Notices TakeNotices() {
    PumpMessages();
    return std::exchange(host.notices, {});
  }
  static int PositionOf(const CSkinScrollBar& bar) {
    ZScrollInfo info;
    bar.GetScrollInfo(&info);
    return info.m_nPos;
  }

  // The skin is declared first, so it exists before the host and outlives it. The bars are locals
  // of the tests and go before both.
  const TestSkin skin;
  TestHost host{{400, 400}};
};

// Content of 1000 with a page of 200, at position 0: the last position is 800.
constexpr ZScrollInfo kLong = {1000, 200, 0, 0, 40};

// Whether two pictures of a bar are the same in the rows from `from` to `to`.
bool SameRows(const Surface& a, const Surface& b, int from, int to) {
  // Compares one run of pixels, from the start of row `from` to the end of row `to` - 1, so both
  // pictures must have the same width.
  return std::equal(a.Row(from), a.Row(to - 1) + a.Width(), b.Row(from));
}

}  // namespace

TEST_F(ScrollBars, EachKindOfMoveNotifiesTheParent) {
  CVertScrollBarInDll bar;
  Show(bar, {22, 256}, kLong);  // the groove is 200 pixels long
  const struct {
    const char* what;
    std::function<void()> move;
    UINT code;
    // The cases share one bar and build on each other: 0 + 5 = 5, a page of 200 makes 205, an
    // arrow step back 200, a page back 0. Changing or moving one case changes the positions
    // expected after it.
    int position;
  } cases[] = {
      {"arrow down",
       [&] {
         Click(bar, {11, 247});
       },
       SB_LINEDOWN, 5},
      {"below the thumb",
       [&] {
         Click(bar, {11, 200});
       },
       SB_PAGEDOWN, 205},
      {"arrow up",
       [&] {
         Click(bar, {11, 9});
       },
       SB_LINEUP, 200},
      {"above the thumb",
       [&] {
         Click(bar, {11, 40});
       },
       SB_PAGEUP, 0},
      {"the thumb",
       [&] {
         // The thumb is dragged 100 of the groove's 200 pixels, which is half of 1000, so 500.
         MoveMouse(bar, {11, 40}), PressMouse(), MoveMouse(bar, {11, 140}), ReleaseMouse();
       },
       SB_THUMBPOSITION, 500},
      {"the wheel", [&] { TurnWheel(-1); }, SB_THUMBPOSITION, 506},
  };
  for (const auto& c : cases) {
    c.move();
    // The whole list is compared, so the drag may notify at its release but not on the way.
    EXPECT_EQ(TakeNotices(), (Notices{{WM_VSCROLLBAR_NOTIFY, c.code}})) << c.what;
    EXPECT_EQ(PositionOf(bar), c.position) << c.what;
  }
}

TEST_F(ScrollBars, FastClicksCountOneByOneAndOnlyWhereTheyBegan) {
  CVertScrollBarInDll bar;
  Show(bar, {22, 256}, kLong);
  // Both presses of the double click count: two pages of 200 make 400.
  DoubleClick(bar, {11, 200});
  EXPECT_EQ(PositionOf(bar), 400);
  // Pressed on the upper arrow and let go over the groove: neither a step back to 395 nor a page
  // back to 200 may follow.
  MoveMouse(bar, {11, 9});
  PressMouse();
  MoveMouse(bar, {11, 40});
  ReleaseMouse();
  EXPECT_EQ(PositionOf(bar), 400);
}

TEST_F(ScrollBars, ThumbStaysBetweenTheArrows) {
  constexpr int kSign = 14;
  CVertScrollBarInDll bar;
  Show(bar, {22, 256}, {200, 200});
  // Content that fits its page shows no thumb; this picture is the measure for the rows the thumb
  // must leave alone.
  const Surface none = Look(bar);
  for (const int position : {0, 800}) {
    const ZScrollInfo info = {1000, 200, position};
    bar.SetScrollInfo(&info, true);
    const Surface look = Look(bar);
    EXPECT_TRUE(SameRows(look, none, 0, kSign) && SameRows(look, none, 256 - kSign, 256)) << position;
    // Guards the check above from passing without a thumb: next to the arrow's rows, 19 to 22 at
    // the start or 238 to 241 at the end, the picture must differ.
    EXPECT_FALSE(SameRows(look, none, position ? 238 : kSign + 5, position ? 242 : 23)) << "the thumb ends there";
  }
}

TEST_F(ScrollBars, EachHasItsOwnWheel) {
  CHorzScrollBarInDll horizontal;
  CVertScrollBarInDll vertical;
  CVertScrollBarForOstrel small;
  Show(horizontal, {200, 26}, kLong);
  Show(vertical, {22, 200}, kLong);
  Show(small, {14, 200}, kLong);
  const struct {
    CSkinScrollBar& bar;
    int notch;
    UINT notice;
  } cases[] = {{horizontal, 120, WM_HSCROLLBAR_NOTIFY},
               {vertical, 6, WM_VSCROLLBAR_NOTIFY},
               {small, 20, WM_OSTREL_VSCROLLBAR_NOTIFY}};
  for (const auto& c : cases) {
    // Sent straight to the bar, because the three bars stand at the same place and the pointer
    // could not choose among them.
    c.bar.SendMessage(WM_MOUSEWHEEL, MAKEWPARAM(0, -WHEEL_DELTA));
    EXPECT_EQ(PositionOf(c.bar), c.notch);
    EXPECT_EQ(TakeNotices(), (Notices{{c.notice, SB_THUMBPOSITION}}));
  }
}

TEST_F(ScrollBars, VeryLongContentLeavesAUsableThumb) {
  CHorzScrollBarInDll horizontal;
  CVertScrollBarForOstrel small;
  // In proportion, a page of 200 in 1000000 would make a thumb far thinner than one pixel. The
  // drags below succeed only if the bar gives it a larger size.
  Show(horizontal, {240, 26}, {1000000, 200});
  Show(small, {14, 228}, {1000000, 200});
  const auto drag = [](CSkinScrollBar& bar, CPoint from, CPoint to) {
    MoveMouse(bar, from), PressMouse(), MoveMouse(bar, to), ReleaseMouse();
  };
  // The drag goes well past the bar's end at 240, and the position must stop at 1000000 - 200 =
  // 999800.
  drag(horizontal, {24, 13}, {400, 13});
  EXPECT_EQ(PositionOf(horizontal), 999800);
  drag(horizontal, {216, 13}, {0, 13});
  EXPECT_EQ(PositionOf(horizontal), 0);
  // Both bars stand at (20, 20), so this one must get out of the way of the mouse.
  horizontal.ShowWindow(SW_HIDE);
  drag(small, {7, 24}, {7, 500});
  EXPECT_EQ(PositionOf(small), 999800);
}

TEST_F(ScrollBars, HorizontalOneNotifiesWhileItsThumbIsHeld) {
  CHorzScrollBarInDll horizontal;
  Show(horizontal, {240, 26}, kLong);
  MoveMouse(horizontal, {30, 13});
  PressMouse();
  EXPECT_TRUE(PumpUntil([&] { return host.notices.size() == 2; }));
  EXPECT_EQ(TakeNotices(), Notices(2, {WM_HSCROLLBAR_NOTIFY, SB_THUMBTRACK}));
  ReleaseCapture();  // as when a dialog opens
  EXPECT_EQ(TakeNotices(), (Notices{{WM_HSCROLLBAR_NOTIFY, SB_THUMBPOSITION}}));
  // Waits beyond the next 100 millisecond tick, which must find the drag over and end the timer
  // silently.
  EXPECT_FALSE(PumpUntil([&] { return !host.notices.empty(); }, 150));
  ReleaseMouse();
}

TEST_F(ScrollBars, NothingToScrollIsNoFault) {
  // Zero content with and without a page: clicks, the wheel and painting must all cope with a
  // length of 0, where a plain proportion would divide by it.
  for (const ZScrollInfo& info : {ZScrollInfo{0, 0, 0, 0, 0}, ZScrollInfo{0, 100}}) {
    CVertScrollBarInDll bar;
    Show(bar, {22, 256}, info);
    for (const int y : {9, 60, 247}) Click(bar, {11, y});
    TurnWheel(-1);
    Look(bar);
    EXPECT_TRUE(TakeNotices().empty());
  }
}

// --- Pictures

namespace {

template <class Bar>
GalleryEntry::Work BarStates(CSize size) {
  // The size is captured by value, since the work runs after BarStates has returned.
  return [=](Gallery& gallery) {
    Bar bar;
    bar.Create(WS_VISIBLE, CRect(Gallery::kCard, size), &gallery.host(), 7);
    const bool vertical = size.cy > size.cx;
    const int length = vertical ? size.cy : size.cx, across = (vertical ? size.cx : size.cy) / 2;
    const auto at = [&](int along) { return vertical ? POINT{across, along} : POINT{along, across}; };
    // With a page of 350 in 1000 the last position is 650, and 325 is half way.
    const struct {
      const wchar_t* state;
      int position;
    } places[] = {{L"start", 0}, {L"middle", 325}, {L"end", 650}};
    for (const auto& place : places) {
      const ZScrollInfo info = {1000, 350, place.position};
      bar.SetScrollInfo(&info, true);
      gallery.Show(place.state, bar);
    }
    MoveMouse(bar, at(length - 8));
    gallery.Show(L"arrow hovered", bar);
    PressMouse();
    gallery.Show(L"arrow pressed", bar);
    ReleaseMouse();
    // The loop has left the bar at its end, and the pressed arrow could not scroll further, so the
    // thumb still lies here: 40 pixels before the end.
    MoveMouse(bar, at(length - 40));
    PressMouse();
    gallery.Show(L"thumb dragged", bar);
    ReleaseMouse();
    gallery.MoveMouseAway();
    const ZScrollInfo fits = {100, 200};
    bar.SetScrollInfo(&fits, true);
    gallery.Show(L"all fits", bar);
  };
}

const GalleryEntry vertical(L"CVertScrollBarInDll", BarStates<CVertScrollBarInDll>({22, 160}));
const GalleryEntry small(L"CVertScrollBarForOstrel", BarStates<CVertScrollBarForOstrel>({14, 160}));
const GalleryEntry horizontal(L"CHorzScrollBarInDll", BarStates<CHorzScrollBarInDll>({194, 26}));

}  // namespace
