#include <gtest/gtest.h>

#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "model/morvane/pages/pages.h"
#include "model/morvane/pages/testing/page_phone.h"
#include "platform/picture/nine_patch.h"

namespace morvane {
namespace {

struct TabPages : testing::Test {
  ~TabPages() override {
    GetPageServices() = services;
    SetPreviewSwitches({});
    ReleaseThemeStyle();
  }
  void Open(CItemPage& page) {
    page.Attach(PagePhone::GetScreen(page.GetTable()), &theme, &host);
    ASSERT_TRUE(page.Create(page.GetDialog(), &host));
    page.ShowWindow(SW_SHOW);
    PumpMessages();
  }
  CString Write(const wchar_t* name, const SharedPixels& picture) const { return folder.Write(name, PngOf(picture)); }
  static void Press(CWnd& page, int control) { page.SendMessage(WM_COMMAND, static_cast<WPARAM>(control)); }

  const PageServices services = GetPageServices();
  controls::TestSkin skin;
  controls::TestHost host{{640, 400}};
  const PagePhone phone;
  CVQThemeManager theme = PagePhone::MakeTheme();
  const TestFolder folder;
};

TEST_F(TabPages, ThePhoneHasAsManyTabsAsTheirPicture) {
  enum { kHighlight = 1650, kThree, kImportFour = 1653, kResetFour, kFour, kResetHighlight = 1395, kSeven = 1664 };
  const CString picture = Write(L"x.png", MakePicture(320, 97, 0xFF00FF00));
  CNewTabBar page;
  Open(page);
  const struct {
    int control;
    bool takes;
    int before, after;
    size_t notices;
  } cases[] = {
      {kThree, true, 2, 3, 1},          {kThree, true, 3, 3, 0},     {kImportFour, false, 3, 3, 0},
      {kImportFour, true, 3, 4, 1},     {kFour, true, 4, 4, 0},      {kResetFour, true, 5, 4, 1},
      {kResetHighlight, true, 5, 5, 1}, {kHighlight, true, 5, 5, 0}, {kHighlight, true, 1, 3, 1},
      {kResetHighlight, true, 1, 3, 1}, {kSeven, true, 1, 1, 0},
  };
  for (const auto& c : cases) {
    SwitchState{&PreviewSwitches::TabPreviewCount, c.before}.TurnOn();
    host.notices.clear();
    GetPageServices().pick = [&](const PickerRequest&, CWnd*) {
      return c.takes ? std::optional(PickedValue{picture, {}}) : std::nullopt;
    };
    Press(page, c.control);
    EXPECT_EQ(GetPreviewSwitches().TabPreviewCount, c.after) << c.control << " " << c.before;
    EXPECT_EQ(host.notices.size(), c.notices) << c.control << " " << c.before;
  }
  for (const int count : {2, 1}) {
    SwitchState{&PreviewSwitches::TabPreviewCount, count}.TurnOn();
    page.LoadSections();
    EXPECT_EQ(page.GetDlgItem(kSeven)->IsWindowVisible() != 0, count == 1);
    EXPECT_EQ(page.GetDlgItem(kThree)->IsWindowVisible() != 0, count == 2);
  }
}

struct TabTitles : TabPages {
  enum { kTabs = 1004, kApplications = 1553, kReset = 8046, kImport };

  void Choose(int application, int tab) {
    static_cast<controls::CDropButton*>(page.GetDlgItem(kApplications))->SetCurSel(application);
    PumpMessages();
    page.SendDlgItemMessage(kTabs, LB_SETCURSEL, static_cast<WPARAM>(tab));
    Press(page, MAKEWPARAM(kTabs, LBN_SELCHANGE));
  }
  CTabBarDlg1 page;
};

TEST_F(TabTitles, GoBackToThePictureThatThePageFound) {
  constexpr wchar_t kKey[] = L"TabTitleOrganizerTime_filler";
  const CRect middle(10, 10, 20, 20);
  const struct {
    int application;
    CString picture;
    std::function<CString()> getShown;
  } cases[] = {
      {1, Write(L"x.9.png", AddNinePatchFrame(*MakePicture(238, 64, 0xFF00FF00), middle, middle)),
       [&] { return GetItemImagePath(theme.GetControlDetails(ItemCategory::TabBar), kKey); }},
      {5, Write(L"x.png", MakePicture(240, 36, 0xFF00FF00)),  // no item of the theme
       [] { return CScreenManager::GetImagePath(L"TAB_MSG_NAME"); }},
  };
  theme.UpdateItems(ItemCategory::TabBar,
                    {{kKey, CControlDetails::kFiller,
                      CUIFilledArea{L"UI_FILLED_AREA_TYPE_BITMAP", L"", L"", L"", L"", L"", L"", L"x"}}});
  Open(page);
  for (const auto& c : cases) {
    const CString first = c.getShown();
    Choose(c.application, 1);
    EXPECT_EQ(host.notices.back().message, WM_SHOW_PREVIEW_ITEM);
    GetPageServices().pick = [&](const PickerRequest&, CWnd*) { return PickedValue{c.picture, {}}; };
    for (int times = 0; times < 2; ++times) Press(page, kImport);
    EXPECT_NE(c.getShown(), first);
    Press(page, kReset);
    EXPECT_EQ(c.getShown(), first);
  }
}

TEST_F(TabTitles, GoBackToTheColourThatThePageFound) {
  constexpr wchar_t kKey[] = L"TabTitleOrganizerTime_filler";
  const CUIFilledArea found{L"UI_FILLED_AREA_TYPE_COLOR", L"1,2,3"};
  theme.UpdateItems(ItemCategory::TabBar, {{kKey, CControlDetails::kFiller, found}});
  Open(page);
  Choose(1, 1);
  const CRect middle(10, 10, 20, 20);
  const CString picture = Write(L"x.9.png", AddNinePatchFrame(*MakePicture(238, 64, 0xFF00FF00), middle, middle));
  GetPageServices().pick = [&](const PickerRequest&, CWnd*) { return PickedValue{picture, {}}; };
  const auto getType = [&] {
    return FindItem(theme.GetControlDetails(ItemCategory::TabBar), kKey)->GetValue<CUIFilledArea>()->type;
  };
  Press(page, kImport);
  EXPECT_NE(getType(), found.type);
  Press(page, kReset);
  EXPECT_EQ(getType(), found.type);
}

TEST_F(TabTitles, AreFoundWhenAnotherIsMissing) {
  std::string controls;
  for (const int tab : {0, 2}) {  // the width identifies the tab
    const std::string type = ToUtf8(GetControlTypeName(ControlType::TAB_SETTING_GENERAL + tab));
    controls += "<CONTROL NAME='" + type + "'><IMAGE imageid='" + type + "' width='" + std::to_string(50 + tab) +
                "' height='20'/></CONTROL>";
  }
  const TestPhone some("<SCREEN SCRID='CTabBarDlg1'><CONTROLSET NAME='BASE_CONTROL_SET'>" + controls +
                       "</CONTROLSET></SCREEN>");
  Open(page);
  for (int tab = 0; tab < 3; ++tab) {
    Choose(0, tab);
    int width = 0;
    GetPageServices().pick = [&width](const PickerRequest& request, CWnd*) {
      width = request.size.cx;
      return std::optional<PickedValue>();
    };
    Press(page, kImport);
    EXPECT_EQ(width, tab == 1 ? 0 : 50 + tab);
  }
}

}  // namespace
}  // namespace morvane
