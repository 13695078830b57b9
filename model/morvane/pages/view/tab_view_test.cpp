/*
 * Runs the tab view together with phone and strip, as `Arrangement` sets them up, and checks that
 * a change in one of them reaches the others. The tests send the same messages as strip and pages
 * do, or press keys, and then compare the current screens.
 */
#include <gtest/gtest.h>

#include "controls/testing/gallery.h"
#include "model/morvane/pages/dialogs/base_dialog.h"
#include "model/morvane/pages/testing/arrangement.h"
#include "model/morvane/pages/testing/page_phone.h"

namespace morvane {
namespace {

struct TabView : testing::Test {
  // This body runs before the members are destroyed, so the switches are reset while theme and
  // phone still exist.
  ~TabView() override { SetPreviewSwitches({}); }

  controls::TestSkin skin;
  const PagePhone phone;
  CVQThemeManager theme = PagePhone::MakeTheme();
  controls::TestHost host{{1031, 760}};
  const CString dialing = GetPageTable(L"CScreenDialingDlg").screen,
                talking = GetPageTable(L"CScreenTalkingDlg").screen;
};

TEST_F(TabView, PageAndStripStayTogether) {
  Arrangement all(&host, &theme, CScreenManager::LoadScreenList());
  EXPECT_EQ(all.view.GetPageScreen(), all.thumbs.GetCurrentScreen());
  const CString landscape = L"MMI_SCRCATEGORY_SCROLL_LAND_LIST_ID", noCategory = L"MMI_SCRCATEGORY_ID";
  // The two constants belong to different enums. The plus turns both into plain integers, so that
  // the list has a single element type.
  for (const UINT message : {+WM_THUMB_SELECTED, +WM_SCREEN_ASKED}) {
    for (const CString& screen : {dialing, landscape, noCategory, talking}) {
      all.view.SendMessage(message, reinterpret_cast<WPARAM>(&screen));
      EXPECT_EQ(all.view.GetPageScreen(), screen);
      EXPECT_EQ(all.thumbs.GetCurrentScreen(), screen);
    }
  }

  // Now the other way round: the page changes its screen by itself, and the strip has to follow.
  dynamic_cast<ScreenPage*>(all.view.GetCurrentSelDlgWnd())->ShowScreen(dialing);
  EXPECT_EQ(all.thumbs.GetCurrentScreen(), dialing);

  all.view.SetCurrentSelDlg(L"In-line Edit");
  const CString none = all.view.GetPageScreen();
  EXPECT_EQ(none, L"");
  // Handles paints that are still waiting, so that the update region found below can only come
  // from the message.
  PumpMessages();
  all.view.SendMessage(WM_REFRESH_SCREEN_PREVIEW, reinterpret_cast<WPARAM>(&none));
  CRect stale;
  EXPECT_TRUE(all.preview.GetUpdateRect(stale)) << "the phone follows a page without a screen, too";
  EXPECT_EQ(all.thumbs.GetCurrentScreen(), dialing);
}

// Also if the new screen has no page, so that the page of the tone stays open.
TEST_F(TabView, AToneEndsWithItsScreen) {
  // 109 is the title of the tone page in the table of tabs.
  constexpr int kTonePage = 109, kPlay = 1024;
  Arrangement all(&host, &theme, CScreenManager::LoadScreenList());
  all.view.SetCurrentSelDlg(LoadResString(kTonePage));
  // The button is disabled while the tone plays. The reference stays valid because the tone page
  // remains open.
  CWnd& play = *all.view.GetCurrentSelDlgWnd()->GetDlgItem(kPlay);
  all.view.GetCurrentSelDlgWnd()->SendMessage(WM_COMMAND, kPlay);
  EXPECT_FALSE(play.IsWindowEnabled()) << "it plays";
  const CString without = PagePhone::GetScreen(GetPageTable(L"CTabBarDlg1"));
  all.view.SendMessage(WM_THUMB_SELECTED, reinterpret_cast<WPARAM>(&without));
  EXPECT_EQ(all.thumbs.GetCurrentScreen(), without);
  EXPECT_TRUE(play.IsWindowEnabled());
}

TEST_F(TabView, APhoneWithOneScreenIsEnough) {
  Arrangement all(&host, &theme, {dialing});
  all.thumbs.SetFocus();
  // With one screen both keys wrap round to it: (0 + 1 - 1) % 1 and (0 + 1) % 1 are 0.
  for (const UINT key : {VK_LEFT, VK_RIGHT}) {
    PressKey(key);
    EXPECT_EQ(all.thumbs.GetCurrentScreen(), dialing);
    EXPECT_EQ(all.view.GetPageScreen(), dialing);
  }
  all.preview.ShowNextScreen();
  all.preview.ShowPreviousScreen();
}

const controls::GalleryEntry tabView(L"CTabView", [](controls::Gallery& gallery) {
  const PagePhone phone;
  CVQThemeManager theme = PagePhone::MakeTheme();
  theme.RefreshAllScreens();
  Arrangement all(&gallery.host(), &theme, CScreenManager::LoadScreenList());
  // The strip draws its pictures one by one on a timer, so messages must run until the visible
  // ones are finished.
  PumpUntil([&] { return all.thumbs.IsUpToDate(); }, 20000);
  gallery.Show(L"with phone and strip", gallery.host());
  SetPreviewSwitches({});
  ReleaseThemeStyle();
});

}  // namespace
}  // namespace morvane
