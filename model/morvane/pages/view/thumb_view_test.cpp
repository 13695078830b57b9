#include "model/morvane/pages/view/thumb_view.h"

#include <gtest/gtest.h>

#include "controls/testing/dialogs.h"
#include "controls/testing/gallery.h"
#include "controls/testing/test_user.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/classes/app.h"
#include "platform/picture/gdiplus.h"

namespace morvane {
namespace {

using controls::operator==;  // for Surface

// The strip of a phone with ten screens, 0 to 9.
struct ThumbView : testing::Test {
  controls::TestSkin skin;
  const TestPhone phone{MakeScreens()};
  controls::TestHost host{{700, 170}};
  CThumbView strip;

  static std::string MakeScreens() {
    std::string screens;
    for (char id = '0'; id <= '9'; ++id) screens += std::string("<SCREEN SCRID='") + id + "'/>";
    return screens;
  }
  ThumbView() {
    CCategoryScreenCreator::SetLcdSize(L"1080", L"1920", L"morvane");
    strip.SetOwner(&host);
    strip.Create(WS_VISIBLE, CRect(0, 0, 500, 170), &host, 1);
    strip.SetScreens(CScreenManager::LoadScreenList());
    strip.SetFocus();
  }
  size_t CountNotices() const {
    return std::ranges::count_if(host.notices, [](const auto& notice) { return notice.message == WM_THUMB_SELECTED; });
  }
};

TEST_F(ThumbView, KeysAndClicksChooseAScreenAndTellIt) {
  const struct {
    UINT key;
    const wchar_t* screen;
  } cases[] = {{VK_RIGHT, L"1"}, {VK_LEFT, L"0"}, {VK_LEFT, L"9"}, {VK_RIGHT, L"0"}, {VK_UP, L"0"}};
  for (const auto& c : cases) {
    PressKey(c.key);
    EXPECT_EQ(strip.GetCurrentScreen(), c.screen);
  }
  EXPECT_EQ(CountNotices(), 4u);
  Click(strip, {130, 60});
  EXPECT_EQ(strip.GetCurrentScreen(), L"1");
  EXPECT_EQ(CountNotices(), 5u);
  Click(strip, {14, 2});
  EXPECT_EQ(CountNotices(), 5u);

  CWnd& bar = *strip.GetTopWindow();
  Click(bar, {2, 2});
  EXPECT_EQ(CWnd::GetFocus(), &bar);
  PressKey(VK_RIGHT);
  EXPECT_EQ(strip.GetCurrentScreen(), L"2");
  EXPECT_EQ(CountNotices(), 6u);

  strip.SelectScreen(L"7");  // the owner's own choice sends no notice
  EXPECT_EQ(CountNotices(), 6u);
  strip.SetScreenData(L"7", 3);
  EXPECT_EQ(strip.GetScreenData(L"7"), 3);
  EXPECT_EQ(strip.GetScreenData(L"gone"), 0);
}

TEST_F(ThumbView, TheWheelScrollsThePictures) {
  MoveMouse(strip, {130, 60});
  TurnWheel(-1);
  PumpMessages();
  ASSERT_TRUE(PumpUntil([&] { return strip.IsUpToDate(); }));
  const Surface scrolled = Look(strip);
  MoveMouse(strip, {131, 60});
  PumpMessages();
  EXPECT_TRUE(Look(strip) == scrolled) << "the picture below the mouse is enlarged";
  Click(strip, {14, 60});
  EXPECT_NE(strip.GetCurrentScreen(), L"0");
}

TEST_F(ThumbView, AllScreensAreSavedOrItSaysSo) {
  const TestFolder folder;
  EXPECT_TRUE(strip.SaveAllScreens(folder.GetPath()));
  EXPECT_EQ(folder.GetNames().size(), 10u);
  const Gdiplus::Image last(folder / L"10.jpg");
  EXPECT_EQ(last.GetWidth(), 1080u);
  EXPECT_EQ(last.GetHeight(), 1920u);
  EXPECT_FALSE(strip.SaveAllScreens(folder / L"gone"));
  EXPECT_FALSE(CThumbView().SaveAllScreens(folder.GetPath()));
}

const controls::GalleryEntry thumbView(L"CThumbView", [](controls::Gallery& gallery) {
  if (!UseDefaultPhone()) return;
  CCategoryScreenCreator::ReloadLcdSize(L"540", L"960", L"morvane");
  CThumbView strip;
  strip.Create(WS_VISIBLE, CRect(CPoint(360, controls::Gallery::kCard.y), CSize(650, 200)), &gallery.host(), 7);
  const std::vector<CString> screens = CScreenManager::LoadScreenList();
  strip.SetScreens(screens);
  const auto wait = [&] { PumpUntil([&] { return strip.IsUpToDate(); }, 20000); };
  wait();
  gallery.Show(L"first screen", strip);
  MoveMouse(strip, {230, 80});
  gallery.Show(L"mouse on another", strip);
  gallery.MoveMouseAway();
  strip.SelectScreen(screens.back());
  wait();
  gallery.Show(L"last screen", strip);
});

}  // namespace
}  // namespace morvane
