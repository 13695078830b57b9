/*
 * Runs menus as real windows with simulated mouse, keyboard and focus changes, and checks which
 * levels are visible, where they lie and which commands reach the host. The fixture links two
 * levels and a button. Open goes through TMenu::DisplayMenu and then waits until the first level
 * has unrolled, so that later clicks meet the rows at their final places.
 */
#include "controls/widgets/menu.h"

#include <gtest/gtest.h>

#include "controls/testing/dialogs.h"
#include "controls/testing/popup.h"
#include "platform/classes/controls.h"

using namespace controls;

namespace {

struct CommandHost : TestHost {
  std::function<void()> onCommand = [] {};
  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    // Runs inside the menu's SendMessage, so a test can open a modal box while the command is
    // still being handled.
    if (message == WM_COMMAND) onCommand();
    return TestHost::WindowProc(message, wParam, lParam);
  }
};

// A menu with the items "one", "two" (grey) and "more", which has the sub-menu "deeper". Its button is at the top left
// of the host.
struct MenuTest : testing::Test {
  TestSkin skin;
  CommandHost host;
  CButton button;
  TMenu menu;
  // The order of the two declarators matters: `second` takes `first` as its parent. Width 0 leaves
  // the first level at 120.
  CMenuWnd *first = menu.CreateMenu(&host, nullptr, 0), *second = menu.CreateMenu(&host, first, 80);

  MenuTest() {
    button.Create(L"menu", WS_CHILD | WS_VISIBLE, CRect(0, 0, 60, 20), &host, 1);
    first->AddItem(0, L"one", 136);
    first->AddItem(1, L"two", 137);
    first->AddItem(2, L"more", 0, second);
    second->AddItem(0, L"deeper", 8009);
    first->SetGray(1, 1);
  }

  void Open() {
    menu.DisplayMenu(ButtonOnScreen());
    // Three rows of 30 and a frame of 1 on both sides: 92.
    PumpUntil([&] { return HeightOf(*first) == 92; });
  }
  CRect ButtonOnScreen() const {
    CRect rect;
    button.GetWindowRect(rect);
    return rect;
  }
  static int HeightOf(const CWnd& window) {
    CRect rect;
    window.GetWindowRect(rect);
    return rect.Height();
  }
};

}  // namespace

TEST_F(MenuTest, UnrollsBelowItsButtonAndHidesAtTheSecondClick) {
  Open();
  CRect place;
  first->GetWindowRect(place);
  // The button is 60 wide, so this is its bottom left corner.
  EXPECT_EQ(place, CRect(ButtonOnScreen().BottomRight() - CSize(60, 0), CSize(120, 92)));
  menu.DisplayMenu(ButtonOnScreen());
  EXPECT_FALSE(first->IsWindowVisible());

  Open();
  // The press takes the focus from the menu and so closes it; the DisplayMenu call that belongs to
  // this click must not open it again.
  Click(button, {5, 5});
  EXPECT_FALSE(first->IsWindowVisible());
  menu.DisplayMenu(ButtonOnScreen());  // as a click on the button does
  EXPECT_FALSE(first->IsWindowVisible());
  // Only one click is swallowed: the next one opens the menu.
  Click(button, {5, 5});
  menu.DisplayMenu(ButtonOnScreen());
  EXPECT_TRUE(first->IsWindowVisible());
}

TEST_F(MenuTest, OpensAgainAfterItWasClosed) {
  Open();
  CloseByDesktop(*first);
  EXPECT_FALSE(first->IsWindowVisible());
  Open();
  // The mouse lies over the button but is not pressed, so this loss of focus must not use up the
  // next click.
  MoveMouse(button, {5, 5});
  host.SetFocus();  // without a click
  EXPECT_FALSE(first->IsWindowVisible());
  Open();
  EXPECT_TRUE(first->IsWindowVisible());
  MoveMouse(button, {5, 5});
  CloseByDesktop(*first);
  Click(button, {5, 5});
  Open();
  EXPECT_TRUE(first->IsWindowVisible()) << "a quick click after Alt+F4";
}

TEST_F(MenuTest, TheDesktopClosesAllLevels) {
  Open();
  Click(*first, {10, 70});  // opens the second level; the first has the focus again
  ASSERT_TRUE(second->IsWindowVisible());
  CloseByDesktop(*first);
  EXPECT_FALSE(second->IsWindowVisible());
}

TEST_F(MenuTest, MessageBoxesDisableTheMainWindow) {
  CWinApp app;
  app.m_pMainWnd = &host;
  Popup box;
  TestUser user;
  const auto expectBox = [&] {
    // Has to be set up before DoModal, which returns only after the box has closed. Escape closes
    // it, once the checks have run.
    user.When(IsOpen(box), [&] {
      EXPECT_FALSE(host.IsWindowEnabled());
      EXPECT_FALSE(first->IsWindowVisible());
      PressKey(VK_ESCAPE);
    });
  };
  Open();
  expectBox();
  box.DoModal();  // by itself, while the menu is open
  expectBox();
  host.onCommand = [&] { box.DoModal(); };
  Open();
  // Row 1 covers y from 31 to 60.
  Click(*first, {10, 40});  // grey
  EXPECT_TRUE(host.notices.empty());
  EXPECT_TRUE(first->IsWindowVisible());
  Click(*first, {10, 10});
  EXPECT_EQ(host.notices, std::vector({TestHost::Notice{WM_COMMAND, 136}}));
  EXPECT_FALSE(first->IsWindowVisible());
}

TEST_F(MenuTest, DeeperLevelsOpenUnderTheMouse) {
  Open();
  MoveMouse(*first, {10, 70});
  ASSERT_TRUE(second->IsWindowVisible());
  EXPECT_TRUE(first->IsWindowVisible());
  Click(*first, {10, 70});
  EXPECT_TRUE(host.notices.empty());
  // An item without a sub-menu closes the second level, while the first keeps the focus and stays.
  MoveMouse(*first, {10, 10});
  EXPECT_FALSE(second->IsWindowVisible());
  EXPECT_TRUE(first->IsWindowVisible());

  MoveMouse(*first, {10, 70});
  // One row and the frame: 30 + 2.
  PumpUntil([&] { return HeightOf(*second) == 32; });
  Click(*second, {10, 10});
  EXPECT_EQ(host.notices, std::vector({TestHost::Notice{WM_COMMAND, 8009}}));
  EXPECT_FALSE(first->IsWindowVisible() || second->IsWindowVisible());

  Open();
  MoveMouse(*first, {10, 70});
  // Outside both levels, so the focus leaves the chain.
  Click(host, {390, 290});
  EXPECT_FALSE(first->IsWindowVisible() || second->IsWindowVisible());
}

TEST_F(MenuTest, StaysOnTheScreen) {
  RECT work;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &work, 0);
  const CRect corner(work.right - 30, work.bottom - 20, work.right, work.bottom);
  menu.DisplayMenu(corner);
  PumpUntil([&] { return HeightOf(*first) == 92; });
  CRect place;
  first->GetWindowRect(place);
  // There is no room below or to the right, so the menu's bottom right corner meets the top left
  // corner of the anchor.
  EXPECT_EQ(place, CRect(CPoint(corner.left - 120, corner.top - 92), CSize(120, 92)));
}

TEST_F(MenuTest, OtherTextsAndWrongNumbers) {
  // The comma operator opens the menu before its picture is taken.
  const Surface before = (Open(), Look(*first));
  menu.ModifyItemWnd(0, L"ON", L"another");
  EXPECT_FALSE(Look(*first) == before);
  menu.ModifyItemWnd(0, L"ANOTHER", L"one");
  EXPECT_TRUE(Look(*first) == before);
  // Level 7, item 7 and level 2 do not exist; the calls must have no effect.
  menu.ModifyItemWnd(7, L"one", L"");
  first->SetGray(7, 1);
  EXPECT_FALSE(menu.GetMenuWnd(2));
}
