/*
 * Tests the slider in a host window with simulated keys, wheel and mouse, checking its position
 * and the notices the host receives. One test opens a message box in the middle of a click;
 * another tries small, empty and exceeded ranges. A gallery entry shows the thumb at three places.
 */
#include "controls/widgets/bit_slider.h"

#include <gtest/gtest.h>

#include "controls/base/messages.h"
#include "controls/testing/gallery.h"
#include "controls/testing/popup.h"
#include "controls/testing/test_user.h"

using namespace controls;

namespace {

// The track is 160 pixels long, the thumb 18: the whole range has 142 pixels.
struct SliderTest : testing::Test {
  // Only the corner of the rectangle counts; the size comes from the pictures.
  SliderTest() { slider.Create(WS_VISIBLE, CRect(20, 20, 0, 0), &host, 20148, 20136, 7); }
  Surface LookAtPosition(int position) {
    slider.SetPos(position);
    return Look(slider);
  }

  TestSkin skin;
  TestHost host;
  CBitSlider slider;
  const TestHost::Notice changed = {WM_BITSLIDER_CHANGED, 7};
};

}  // namespace

TEST_F(SliderTest, NotifiesAfterEachActionOfTheUser) {
  slider.SetFocus();
  // A key step is 100 / 40 = 2, so 50 becomes 52; the wheel notch below then takes 4 off.
  PressKey(VK_RIGHT);
  EXPECT_EQ(slider.GetPos(), 52);
  MoveMouse(slider, {5, 9});
  TurnWheel(1);
  EXPECT_EQ(slider.GetPos(), 48);
  // The thumb's left edge would be 159 - 9 = 150, which is held to 142, the end of the range.
  Click(slider, {159, 9});
  EXPECT_EQ(slider.GetPos(), 100);
  EXPECT_EQ(host.notices, std::vector(3, changed));
  // At position 100 the thumb covers x = 142 to 159, so this press catches it and does not count
  // as a click on the track.
  MoveMouse(slider, {150, 9});
  PressMouse();
  MoveMouse(slider, {80, 9});
  EXPECT_EQ(slider.GetPos(), 50);
  MoveMouse(slider, {-300, 9});
  EXPECT_EQ(slider.GetPos(), 0);
  // Still the three notices of key, wheel and click: the drag adds its own at the release.
  EXPECT_EQ(host.notices.size(), 3u);
  ReleaseMouse();
  MoveMouse(slider, {80, 9});
  EXPECT_EQ(slider.GetPos(), 0);
  EXPECT_EQ(host.notices, std::vector(4, changed));
}

// The message box of a field that refuses a typed text.
TEST_F(SliderTest, AMessageBoxDuringTheClickEndsTheDrag) {
  struct Field : CWnd {
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
      // The focus leaves while the slider handles the press, so the box runs inside that handler.
      if (message == WM_KILLFOCUS) Popup(GetParent()).DoModal();
      return CWnd::WindowProc(message, wParam, lParam);
    }
  } field;
  field.Create(nullptr, L"", WS_CHILD | WS_VISIBLE, CRect(0, 0, 9, 9), &host, 8);
  field.SetFocus();
  TestUser user;
  // Acts once the box is the active window: the button is let go over the box, not over the
  // slider.
  user.When([&] { return GetActiveWindow() != host; },
            [] {
              ReleaseMouse();
              PressKey(VK_ESCAPE);
            });
  // At position 50 the thumb starts at 71, so x = 80 is on it.
  MoveMouse(slider, {80, 9});
  PressMouse();
  // A drag still alive would move the position to 99 here.
  MoveMouse(slider, {150, 9});
  EXPECT_EQ(slider.GetPos(), 50);
}

TEST_F(SliderTest, TheThumbStaysOnTheTrackInAnyRange) {
  slider.SetRange(0, 200, TRUE);
  EXPECT_EQ(slider.GetPos(), 100);
  slider.SetRange(0, 20, TRUE);
  slider.SetFocus();
  PressKey(VK_LEFT);
  EXPECT_EQ(slider.GetPos(), 9);

  slider.SetRange(0, 100, TRUE);
  const Surface start = LookAtPosition(0), end = LookAtPosition(100);
  // The position 150 is kept, but the thumb is drawn at the end of the track.
  EXPECT_TRUE(LookAtPosition(150) == end);
  EXPECT_EQ(slider.GetPos(), 150);

  // An empty range has one position, 5: click and key must leave it there, with the thumb at the
  // left end and no division by 0.
  slider.SetRange(5, 5, TRUE);
  Click(slider, {150, 9});
  PressKey(VK_RIGHT);
  EXPECT_EQ(slider.GetPos(), 5);
  EXPECT_TRUE(Look(slider) == start);
}

namespace {

const GalleryEntry slider(L"CBitSlider", [](Gallery& gallery) {
  CBitSlider slider;
  slider.Create(WS_VISIBLE, CRect(Gallery::kCard, CSize()), &gallery.host(), 20148, 20136, 7);
  const struct {
    const wchar_t* state;
    int position;
  } places[] = {{L"start", 0}, {L"middle", 50}, {L"end", 100}};
  for (const auto& place : places) {
    slider.SetPos(place.position);
    gallery.Show(place.state, slider);
  }
});

}  // namespace
