#include "model/morvane/pages/groups/sub_menu_list.h"

#include <gtest/gtest.h>

#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "model/morvane/themedata/testing/phone.h"

namespace morvane {
namespace {

constexpr char kSoftKeys[] = R"(<CONTROL NAME='BUTTON_BAR'>
    <IMAGE imageid='RSK_DOWN_FILLEDAREA_ID' loadtype='Always'/></CONTROL>)";

CTMCompDetails MakeFiller(const wchar_t* category, const wchar_t* prefix, const wchar_t* key,
                          const CUIFilledArea& area) {
  return {L"", prefix, key, CControlDetails::kFiller, category, area};
}
CTMCompDetails MakeColor(const wchar_t* category, const wchar_t* prefix, const wchar_t* key, const wchar_t* color) {
  return {L"", prefix, key, CControlDetails::kColor, category, CColor{color}};
}

class SubMenuList : public testing::Test {
 protected:
  SubMenuList() {
    GetPageServices().ask = [this](const CString& text, UINT) { return messages.push_back(text), IDOK; };
    GetPageServices().pick = [this](const PickerRequest&, CWnd*) { return PickedValue{{}, picked}; };
  }
  ~SubMenuList() override {
    GetPageServices() = services;
    ReleaseThemeStyle();
  }

  std::unique_ptr<CSubMenuListDlg> Open(std::vector<CTMCompDetails> entries, const std::string& controls = "",
                                        CSize size = {1080, 1920}) {
    phone.reset();
    phone = std::make_unique<TestPhone>(
        "<SCREEN SCRID='LIST'><CONTROLSET NAME='BASE_CONTROL_SET'>" + controls + "</CONTROLSET></SCREEN>", size);
    theme = CVQThemeManager({{L"", std::move(entries)}});
    auto page = std::make_unique<CSubMenuListDlg>();
    page->Attach(L"LIST", &theme, nullptr);
    EXPECT_TRUE(page->Create(page->GetTable().dialog, &host));
    page->ShowWindow(SW_SHOW);
    PumpMessages();
    return page;
  }
  CUIFilledArea GetFiller(const wchar_t* category, const wchar_t* key) const {
    return *FindItem(theme.GetControlDetails(category), key)->GetValue<CUIFilledArea>();
  }

  const PageServices services = GetPageServices();
  controls::TestSkin skin;
  controls::TestHost host{{640, 700}};
  std::unique_ptr<TestPhone> phone;
  CVQThemeManager theme;
  std::vector<CString> messages;
  COLORREF picked = RGB(7, 8, 9);
};

TEST_F(SubMenuList, TheTitlesBorderComesAndGoes) {
  enum { kTick = 8080, kColor = 1118, kReset = 6050 };
  const struct {
    const wchar_t* opened;
    std::vector<std::pair<int, const wchar_t*>> steps;  // the clicked control, and the border after the click
  } cases[] = {
      {L"1,2,3", {{kTick, L"0,0,255,0"}, {kColor, L"0,0,255,0"}, {kTick, L"1,2,3"}}},
      {L"1,2,3", {{kColor, L"7, 8, 9"}, {kTick, L"0,0,255,0"}, {kTick, L"7, 8, 9"}, {kReset, L"1,2,3"}}},
      {L"1,2,3", {{kColor, L"7, 8, 9"}, {kTick, L"0,0,255,0"}, {kReset, L"0,0,255,0"}, {kTick, L"7, 8, 9"}}},
      {L"0,0,255", {{kColor, L"0,0,255"}, {kTick, L"0,0,255"}, {kColor, L"7, 8, 9"}, {kReset, L"0,0,255"}}},
  };
  for (const auto& c : cases) {
    const auto page =
        Open({MakeFiller(L"TitleBar", L"title", L"filler", {L"UI_FILLED_AREA_TYPE_COLOR", L"4,5,6", c.opened})});
    for (size_t i = 0; i < c.steps.size(); ++i) {
      const auto& [pressed, border] = c.steps[i];
      Click(page->GetDlgItem(pressed)->m_hWnd, {5, 5});
      PumpMessages();
      EXPECT_EQ(GetFiller(L"TitleBar", L"title_filler").borderColor, border) << c.opened << ", step " << i;
    }
    EXPECT_EQ(GetFiller(L"TitleBar", L"title_filler").fillColor, L"4,5,6");
  }
}

TEST_F(SubMenuList, ABorderWithoutAColourIsShownBlack) {
  constexpr int kBorder = 1118;
  const auto page = Open({MakeFiller(L"TitleBar", L"title", L"filler", {L"UI_FILLED_AREA_TYPE_COLOR", L"4,5,6"})});
  EXPECT_EQ(LookAt(*page->GetDlgItem(kBorder), 10, 10), RGB(0, 0, 0)) << "there is nothing to click otherwise";
}

// The picker starts with the colour that the item has below its picture.
TEST_F(SubMenuList, ThePictureStaysWhenNoOtherColourIsChosen) {
  constexpr int kTitle = 1508;
  const CUIFilledArea picture = {L"UI_FILLED_AREA_TYPE_BITMAP", L"7,8,9", L"", L"", L"", L"", L"", L"x.png"};
  const auto page = Open({MakeFiller(L"TitleBar", L"title", L"filler", picture)});
  page->SendMessage(WM_COMMAND, kTitle);
  EXPECT_TRUE(GetFiller(L"TitleBar", L"title_filler") == picture);
  picked = RGB(1, 1, 1);
  page->SendMessage(WM_COMMAND, kTitle);
  EXPECT_EQ(GetFiller(L"TitleBar", L"title_filler").type, L"UI_FILLED_AREA_TYPE_COLOR");
}

TEST_F(SubMenuList, TheBackgroundDependsOnThePhone) {
  constexpr int kBackground = 1045;
  const struct {
    const char* list;
    CSize size;
    bool isSeen;
    const wchar_t *tinys, *others;  // the fillers for phones of 128 x 128, and for all others
  } cases[] = {
      {"<CONTROL NAME='LIST_SUB_MENU'/>", {1080, 1920}, true, L"1,1,1", L"7, 8, 9"},
      {"<CONTROL NAME='LIST_SUB_MENU' style='5'/>", {128, 128}, true, L"7, 8, 9", L"2,2,2"},
      {"<CONTROL NAME='LIST_SUB_MENU' style='3'/>", {1080, 1920}, false, L"1,1,1", L"7, 8, 9"},
      {"", {128, 160}, false, L"1,1,1", L"7, 8, 9"},
  };
  for (const auto& c : cases) {
    const auto page =
        Open({MakeFiller(L"ListMenu", L"list", L"background_filler", {L"UI_FILLED_AREA_TYPE_COLOR", L"1,1,1"}),
              MakeFiller(L"SubMenu", L"sub", L"menu_bkg_image_filler", {L"UI_FILLED_AREA_TYPE_COLOR", L"2,2,2"})},
             c.list, c.size);
    EXPECT_EQ(page->GetDlgItem(kBackground)->IsWindowVisible() != 0, c.isSeen) << c.list;
    page->SendMessage(WM_COMMAND, kBackground);
    EXPECT_EQ(GetFiller(L"ListMenu", L"list_background_filler").fillColor, c.tinys) << c.list;
    EXPECT_EQ(GetFiller(L"SubMenu", L"sub_menu_bkg_image_filler").fillColor, c.others) << c.list;
  }
}

TEST_F(SubMenuList, TheRightSoftKeyGetsWhatTheLeftOneHas) {
  const CUIFilledArea picture = {L"UI_FILLED_AREA_TYPE_BITMAP", L"", L"", L"", L"", L"", L"", L"x.png"};
  const CUIFilledArea color = {L"UI_FILLED_AREA_TYPE_COLOR", L"1,2,3"};
  const struct {
    const char* phone;
    CUIFilledArea left, right;
    bool fits;
  } cases[] = {{"", picture, color, true}, {kSoftKeys, color, picture, true}, {kSoftKeys, picture, color, false}};
  for (const auto& c : cases) {
    messages.clear();
    const auto page = Open({MakeFiller(L"ButtonBar", L"LSK", L"down_filler", c.left),
                            MakeFiller(L"ButtonBar", L"RSK", L"down_filler", c.right),
                            MakeColor(L"ButtonBar", L"LSK", L"up_text_color", L"9,9,9"),
                            MakeColor(L"ButtonBar", L"RSK", L"up_text_color", L"8,8,8"),
                            MakeColor(L"ButtonBar", L"LSK", L"alone_color", L"7,7,7")},
                           c.phone);
    const CWnd& button = *page->GetDlgItem(CSubMenuListDlg::kApplySoftKey);
    EXPECT_TRUE(button.IsWindowEnabled());
    page->SendMessage(WM_COMMAND, CSubMenuListDlg::kApplySoftKey);
    const ThemeItems items = theme.GetControlDetails(L"ButtonBar");
    EXPECT_EQ(items.size(), 5u);
    EXPECT_TRUE(GetFiller(L"ButtonBar", L"RSK_down_filler") == (c.fits ? c.left : c.right));
    EXPECT_EQ(FindItem(items, L"RSK_up_text_color")->GetValue<CColor>()->m_strValue, L"9,9,9");
    const std::vector<CString> overflow = {L"Unable to apply complete LSK settings!\nImage pool overflows."};
    EXPECT_EQ(messages, c.fits ? std::vector<CString>() : overflow);
    page->LoadSections();
    EXPECT_EQ(button.IsWindowEnabled() != 0, !c.fits) << "only while something differs";
  }
}

TEST_F(SubMenuList, TheScrollBarHasAReasonableWidth) {
  const auto page =
      Open({{L"", L"scrollbar", L"integer", CControlDetails::kInteger, L"ScrollBar", CString_List{L"", L"6"}}});
  CWnd& field = *page->GetDlgItem(CSubMenuListDlg::kScrollBarWidth);
  field.ShowWindow(SW_SHOW);
  const struct {
    const wchar_t *typed, *field, *theme, *message;
  } cases[] = {
      {L"2", L"", L"6", L"Width can't be less than 3!"},
      {L"12", L"12", L"12", L""},
      {L"541", L"12", L"12", L"For current LCD size width can't be more than 540!"},
      {L"2", L"12", L"12", L"Width can't be less than 3!"},
      {L"540", L"540", L"540", L""},
  };
  for (const auto& c : cases) {
    messages.clear();
    field.SetFocus();
    field.SendMessage(EM_SETSEL, 0, -1);
    TypeText(c.typed);
    PressKey(VK_RETURN);
    PumpMessages();
    CString text;
    field.GetWindowText(text);
    EXPECT_EQ(text, c.field) << c.typed;
    EXPECT_EQ(theme.GetControlDetails(L"ScrollBar")[0].GetValue<CString_List>()->value, c.theme) << c.typed;
    EXPECT_EQ(messages, *c.message ? std::vector<CString>{c.message} : std::vector<CString>()) << c.typed;
  }
}

}  // namespace
}  // namespace morvane
