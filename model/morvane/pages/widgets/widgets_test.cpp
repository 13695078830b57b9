#include <gtest/gtest.h>

#include <array>
#include <chrono>

#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "controls/testing/test_user.h"
#include "model/morvane/pages/widgets/animated_picture.h"
#include "model/morvane/pages/widgets/font_dialog.h"
#include "model/morvane/pages/widgets/hint.h"
#include "model/morvane/pages/widgets/lcd_dialog.h"
#include "model/morvane/pages/widgets/tab_control.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/classes/app.h"
#include "platform/picture/testing/pictures.h"

namespace morvane {
namespace {

constexpr DWORD kStyle = WS_CHILD | WS_VISIBLE;
constexpr COLORREF kRed = RGB(200, 0, 0), kBackground = RGB(1, 2, 3);

struct PageWidgets : testing::Test {
  controls::TestSkin skin;
  controls::TestHost host{{400, 300}};
  const TestFolder folder;
};

TEST_F(PageWidgets, APictureIsCutOrFits) {
  CVQPicture2 picture;
  picture.Create(L"", kStyle, CRect(0, 0, 100, 100), &host);
  picture.FillBackground(kBackground);
  const CString file =
      folder.Write(L"a.bmp", EncodePicture(*MakePicture(200, 100, 0xFFC80000, false), PictureKind::kBmp));
  ASSERT_TRUE(picture.LoadPicture(file));
  EXPECT_EQ(picture.GetCanvasSize(), CSize(200, 100));
  EXPECT_EQ(LookAt(picture, 0, 0), kRed);
  EXPECT_EQ(LookAt(picture, 99, 99), kRed);

  picture.SetFitInWindow(true);
  picture.Invalidate();
  EXPECT_EQ(LookAt(picture, 50, 24), kBackground);
  EXPECT_EQ(LookAt(picture, 50, 25), kRed);
  EXPECT_EQ(LookAt(picture, 50, 74), kRed);
  EXPECT_EQ(LookAt(picture, 50, 75), kBackground);

  EXPECT_FALSE(picture.LoadPicture(folder.Write(L"x.png", "text")));
  EXPECT_EQ(LookAt(picture, 50, 50), kBackground);
}

// A red, a green and a blue frame of one pixel, for 0, 50 and 10 hundredths of a second.
TEST_F(PageWidgets, AnAnimationKeepsItsTimes) {
  std::string gif("GIF89a\1\0\1\0\x81\0\0\xC8\0\0\0\xC8\0\0\0\xC8\0\0\0", 25);
  for (const int frame : {0, 1, 2}) {
    std::string bytes("\x21\xF9\4\0\0\0\0\0\x2C\0\0\0\0\1\0\1\0\0\2\2\x44\1\0", 23);
    bytes[4] = std::array{0, 50, 10}[frame];
    bytes[20] = static_cast<char>(0x44 + 8 * frame);
    gif += bytes;
  }
  CVQPicture2 picture;
  picture.Create(L"", kStyle, CRect(0, 0, 1, 1), &host);
  picture.SetAnimate(true);
  ASSERT_TRUE(picture.LoadPicture(folder.Write(L"a.gif", gif + ";")));
  EXPECT_TRUE(picture.IsAnimated());
  const struct {
    COLORREF color, next;
    int time;
  } cases[] = {{kRed, RGB(0, 200, 0), 100}, {RGB(0, 200, 0), RGB(0, 0, 200), 500}, {RGB(0, 0, 200), kRed, 100}};
  const auto becomes = [&](COLORREF color) { return PumpUntil([&] { return LookAt(picture, 0, 0) == color; }); };
  for (const auto& c : cases) {
    bool isKept = false;  // on a busy machine a frame is seen late, and then for a shorter time
    for (int round = 0; round < 10 && !isKept; ++round) {
      ASSERT_TRUE(becomes(c.color));
      const auto begin = std::chrono::steady_clock::now();
      ASSERT_TRUE(becomes(c.next));
      isKept = std::chrono::steady_clock::now() - begin > std::chrono::milliseconds(c.time - 50);
    }
    EXPECT_TRUE(isKept) << c.time;
  }
  picture.StopAnimation();
}

TEST_F(PageWidgets, AnIconLiesOnItsPartOfTheMainMenu) {
  const CString menu =
      folder.Write(L"menu.png", PngOf(MakePicture(2, 2, {0xFF000001, 0xFF000002, 0xFF000003, 0xFF00FF00}, false)));
  CVQPicture2 picture;
  picture.Create(L"", kStyle, CRect(0, 0, 1, 1), &host);
  CUIFilledArea filler;
  filler.type = L"UI_FILLED_AREA_TYPE_BITMAP";
  filler.bitmapPath = menu;
  picture.SetMainMenu(filler, {1, 1});
  const CString transparent = folder.Write(L"clear.png", PngOf(MakePicture(1, 1, 0u)));
  ASSERT_TRUE(picture.LoadPicture(transparent));
  EXPECT_EQ(LookAt(picture, 0, 0), static_cast<COLORREF>(RGB(0, 255, 0)));
}

TEST_F(PageWidgets, TabsSwitchTheirPages) {
  CZoltTabControl tabs;
  tabs.Create(kStyle, CRect(0, 0, 400, 40), &host, 7);
  CStatic pages[3];
  for (CStatic& page : pages) {
    page.Create(L"", kStyle, CRect(0, 50, 10, 60), &host);
    tabs.AddPage(L"通话", &page);
  }
  const auto press = [&](int from, int to) {
    MoveMouse(tabs, tabs.GetItemRect(from).CenterPoint());
    PressMouse();
    MoveMouse(tabs, tabs.GetItemRect(to).CenterPoint());
    ReleaseMouse();
    PumpMessages();
  };
  const struct {
    int from, to, selected;
    size_t notices;
  } cases[] = {{1, 2, 0, 0}, {0, 0, 0, 0}, {2, 2, 2, 1}, {2, 2, 2, 1}};
  for (const auto& c : cases) {
    press(c.from, c.to);
    EXPECT_EQ(tabs.GetCurSel(), c.selected);
    EXPECT_EQ(std::count(host.notices.begin(), host.notices.end(), controls::TestHost::Notice{0x481, 2}), c.notices);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(pages[i].IsWindowVisible() != FALSE, i == c.selected);
  }
  tabs.Select(3);
  EXPECT_EQ(tabs.GetCurSel(), 2);
  EXPECT_TRUE(tabs.GetItemRect(3).IsRectEmpty());
}

TEST_F(PageWidgets, AHintStaysInsideItsPage) {
  const struct { CPoint control, hint; } cases[] = {{{0, 0}, {20, 20}}, {{380, 0}, {180, 20}}};
  for (const auto& c : cases) {
    CFillerStaticForSmartPhone value;
    value.Create(L"", kStyle | SS_NOTIFY, CRect(c.control, CSize(20, 20)), &host, 7);
    controls::Hover(value);
    const HWND hint = GetWindow(host, GW_CHILD);  // the top one of its children
    ASSERT_NE(hint, value.m_hWnd);
    CRect place;
    GetWindowRect(hint, place);
    host.ScreenToClient(place);
    EXPECT_EQ(place.TopLeft(), c.hint);
    EXPECT_EQ(place.Width(), 200);
    MoveMouse(host, {200, 290});
    PumpMessages();
    EXPECT_FALSE(IsWindow(hint));
  }
}

TEST(FitPicture, KeepsProportionsAndNeverEnlarges) {
  const CRect room(5, 5, 95, 135);
  EXPECT_EQ(FitPicture({90, 130}, room), room);
  EXPECT_EQ(FitPicture({180, 130}, room), CRect(5, 37, 95, 102));
  EXPECT_EQ(FitPicture({90, 260}, room), CRect(27, 5, 72, 135));
  EXPECT_EQ(FitPicture({10, 20}, room), CRect(45, 60, 55, 80));
}

struct SmallDialogs : testing::Test {
  CWinApp app;
  controls::TestUser user;
};

TEST_F(SmallDialogs, AFontKeepsItsSizeWhenItIsOffered) {
  const std::vector<CPhoneModelFontInfo> sizes = {{L"0"}, {L"1"}, {L"2"}, {L"3"}, {L"4"}};
  const struct {
    CTextFont font;
    UINT key;
    CTextFont result;
  } cases[] = {
      {{L"2", L"1", L"0", L"1"}, VK_RETURN, {L"2", L"1", L"0", L"1"}},
      {{L"3", L"0", L"1", L"0"}, VK_RETURN, {L"1", L"0", L"1", L"0"}},
      {{L"", L"", L"", L""}, VK_RETURN, {L"1", L"0", L"0", L"0"}},
      {{L"4", L"0", L"1", L"0"}, VK_ESCAPE, {L"4", L"0", L"1", L"0"}},
  };
  for (const auto& c : cases) {
    CFontDlg dialog(sizes, c.font);
    user.When([&] { return GetActiveWindow() == dialog.m_hWnd; }, [&] { PressKey(c.key); });
    dialog.DoModal();
    const CTextFont& font = dialog.GetFont();
    EXPECT_EQ(font.name, c.result.name);
    EXPECT_EQ(font.bold, c.result.bold);
    EXPECT_EQ(font.italic, c.result.italic);
    EXPECT_EQ(font.underline, c.result.underline);
  }
  EXPECT_EQ(CFontDlg::SizeNameToNumber(L"Sub LCD"), L"4");
  EXPECT_EQ(CFontDlg::SizeNumberToName(L"5"), L"");
}

// The sizes of the test's phone are 1080x1920 and 540x960, with one model each.
TEST_F(SmallDialogs, APhoneIsChosenByItsPicture) {
  const TestPhone phone("<SCREENLIST/>");
  CLcdDialog dialog;
  EXPECT_EQ(dialog.GetCurrentLcdSize().width, L"1080");
  CLCDSize other;
  other.width = L"1", other.height = L"2";
  dialog.SelectLcdSize(other);
  EXPECT_EQ(dialog.GetCurrentLcdSize().width, L"1080");

  user.When([&] { return GetActiveWindow() == dialog.m_hWnd; },
            [&] {
              EXPECT_EQ(GetDlgCtrlID(GetFocus()), 20000);
              PressKey(VK_TAB);
              PressKey(VK_SPACE);
            });
  EXPECT_EQ(dialog.DoModal(), CLcdDialog::kChosen);
  EXPECT_EQ(dialog.GetCurrentLcdSize().width, L"540");
}

}  // namespace
}  // namespace morvane
