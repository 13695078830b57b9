/*
 * Tests a row of buttons through simulated mouse input, the notices its parent records and the
 * pixels it draws. Three cases share a fixture that creates the bar, adds its buttons and then
 * sizes the window, in that order, because the width depends on the buttons added. The other cases
 * build a bar of their own: in a painted frame, without a skin, and without a window to check the
 * resource module.
 */
#include "controls/widgets/button_list.h"

#include <gtest/gtest.h>

#include "controls/base/nine_patch.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "controls/widgets/caption_button.h"
#include "platform/classes/app.h"

using namespace controls;

namespace {

constexpr COLORREF kRed = RGB(200, 0, 0);

std::vector<WPARAM> CommandsTo(const TestHost& host) {
  std::vector<WPARAM> commands;
  for (const auto& notice : host.notices)
    if (notice.message == WM_COMMAND) commands.push_back(notice.wParam);
  return commands;
}

// Three buttons of 50 pixels with the commands 1 to 3.
struct ButtonListTest : testing::Test {
  // Members are destroyed in reverse order, so the bar goes before the host that is its parent,
  // and the skin goes last.
  TestSkin skin;
  TestHost host{{600, 200}, kRed};
  CButtonListCtrl bar;

  ButtonListTest() {
    bar.SetBkgImg(7176, 1);
    bar.Create(nullptr, nullptr, 0, CRect(), &host, 9);
    bar.AddButton(1, 9291, 9292, 9293, 9322, L"新建\nnew theme");
    bar.AddButton(2, 7135, 7136, 9227, 9324, L"打开\n");
    bar.AddButton(3, 7137, 7138, 9226, 9320, L"no caption");
    bar.MoveWindow(20, 33, bar.GetWidth(), bar.GetHeight());
    PumpMessages();
  }
};

}  // namespace

TEST_F(ButtonListTest, MeasuresItsButtons) {
  EXPECT_EQ(bar.GetWidth(), 270);
  // The values follow the order of the fields: margin 5, three colours, extra width 0, extra
  // height 2, font height 18. Two margins between three buttons turn 270 into 280, and the
  // picture's height of 52 plus 2 gives 54.
  bar.SetBtnsStyle(1, {5, 0, 0, 0, 0, 2, 18});
  bar.SetButtonConfig(1);
  EXPECT_EQ(bar.GetWidth(), 280);
  EXPECT_EQ(bar.GetHeight(), 54);
  Click(bar, {90 + 50 + 4, 20});  // the second button now ends at 145
  EXPECT_EQ(CommandsTo(host), std::vector<WPARAM>{2});
}

TEST_F(ButtonListTest, AClickNeedsPressAndReleaseOnOneEnabledButton) {
  Click(bar, {5, 20});
  EXPECT_EQ(CommandsTo(host), std::vector<WPARAM>{1});
  // Pressed on the first button but released on the second, so neither may send its command.
  MoveMouse(bar, {5, 20});
  PressMouse();
  MoveMouse(bar, {95, 20});
  ReleaseMouse();
  Click(bar, {70, 20});  // between two buttons
  bar.SetBtnState(1, CButtonListCtrl::kDisabled);
  // There is no button 9, and the call must have no effect.
  bar.SetBtnState(9, CButtonListCtrl::kDisabled);
  Click(bar, {95, 20});
  bar.SetShadowflag(true);
  Click(bar, {5, 20});
  EXPECT_EQ(host.notices.size(), 1u);
  bar.SetShadowflag(false);
  bar.SetBtnState(1, CButtonListCtrl::kNormal);
  Click(bar, {95, 20});
  EXPECT_EQ(CommandsTo(host), (std::vector<WPARAM>{1, 2}));
}

TEST_F(ButtonListTest, TheMouseLeavesNoTraceAndTheParentShowsThrough) {
  const Surface before = Look(bar);
  // x = 70 lies in the gap between the first button, which ends at 50, and the second, which
  // begins at 90.
  EXPECT_EQ(LookAt(bar, 70, 20), kRed);
  MoveMouse(bar, {5, 20});
  EXPECT_FALSE(Look(bar) == before);
  MoveMouse(host, {5, 5});
  EXPECT_TRUE(Look(bar) == before);
}

namespace {
// Paints the background of the launcher's main window.
struct Frame : TestHost {
  Frame() : TestHost({1031, 760}) { Invalidate(); }
  void PaintBackground(CDC* dc) override {
    const CImage background = PictureId(7176).Get();
    CPatchNine::DrawPatchNinePng(*dc, &background, 0, 0, 1030, 759, true);
  }
};
}  // namespace

TEST(Frame, ShowsNoSeamAroundItsButtons) {
  const TestSkin skin;
  Frame frame;
  // Taken before the controls exist, as the reference for the comparison pixel by pixel.
  const Surface bare = Look(frame);

  CButtonListCtrl bar;
  bar.SetBkgImg(7176, 1);
  bar.Create(nullptr, nullptr, 0, CRect(), &frame, 9);
  for (int i = 0; i < 5; ++i) bar.AddButton(1, 9291, 9292, 9293, 9322, L"新建\n");
  bar.MoveWindow(20, 33, bar.GetWidth(), bar.GetHeight());
  CZoltLoginBtn account;
  account.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(874, 2, 922, 24), &frame, 10);
  account.SetWndRectInParent({874, 2, 922, 24});
  account.SetDrawText(L"小雨", 18, false);
  const Surface dressed = Look(frame);

  // The bottom, 26, is the top of 2 plus a text height of 18 plus the 6 pixels that CZoltLoginBtn
  // adds.
  std::vector<CRect> drawn = {{882, 2, 922, 26}};  // the text, without the space beside it
  for (int i = 0; i < 5; ++i) drawn.push_back(CRect(CPoint(20 + i * 90, 33), CSize(50, 52)));
  int changed = 0;
  for (int y = 0; y < bare.Height(); ++y)
    for (int x = 0; x < bare.Width(); ++x) {
      if (bare.Row(y)[x] == dressed.Row(y)[x]) continue;
      ++changed;
      const auto isThere = [&](const CRect& rect) { return rect.PtInRect({x, y}); };
      ASSERT_TRUE(std::any_of(drawn.begin(), drawn.end(), isThere)) << x << ", " << y;
    }
  // Without this the test would also pass if the controls drew nothing.
  EXPECT_GT(changed, 0);
}

TEST(ButtonList, WorksWithoutASinglePicture) {
  TestHost host;
  CButtonListCtrl bar;
  bar.SetBkgImg(7176, 1);
  bar.Create(nullptr, nullptr, 0, CRect(), &host, 9);
  bar.AddButton(1, 9291, 9292, 9293, 9322, L"新建\n");
  bar.MoveWindow(0, 0, bar.GetWidth(), bar.GetHeight());
  CZoltButton button;
  button.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(100, 0, 200, 30), &host, 2);
  const Surface withoutCaption = Look(host);
  button.SetButtonText(L"确定");
  EXPECT_FALSE(Look(host) == withoutCaption);
  Click(bar, {25, 25});
  Click(button, {50, 15});
  // BN_CLICKED is 0, so the wParam of the second button's WM_COMMAND is just its id, 2.
  EXPECT_EQ(CommandsTo(host), (std::vector<WPARAM>{1, 2}));
}

TEST(ButtonList, MakesTheProgramTheResourceModule) {
  // Cleared first, so that the handle found below must come from the constructor.
  AfxSetResourceHandle(nullptr);
  const CButtonListCtrl bar;
  EXPECT_EQ(AfxGetResourceHandle(), AfxGetInstanceHandle());
}
