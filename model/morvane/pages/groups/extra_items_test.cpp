#include "model/morvane/pages/groups/extra_items.h"

#include <gtest/gtest.h>

#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "model/morvane/pages/testing/page_phone.h"
#include "model/morvane/themedata/editor_services.h"

namespace morvane {
namespace {

enum : int { kText = 1006, kNames = 1160, kImport = 1163, kSample };

struct ExtraItems : testing::Test {
  ExtraItems() {
    GetEditorServices().setThemeSaved = [this](bool saved) { isSaved = saved; };
  }
  ~ExtraItems() override {
    GetPageServices() = services;
    GetEditorServices() = {};
    ReleaseThemeStyle();
  }
  void Open(CVQThemeManager* manager) {
    page.Attach(manager, nullptr);
    ASSERT_TRUE(page.Create(page.GetDialog(), &host));
    page.ShowWindow(SW_SHOW);
    PumpMessages();
  }
  void Choose(const wchar_t* name) {
    names().SelectString(-1, name);
    PumpMessages();
  }
  controls::CDropButton& names() { return *static_cast<controls::CDropButton*>(page.GetDlgItem(kNames)); }
  // The letters of the visible controls: picture button, sample and text.
  CString See() {
    CString seen, text;
    for (const auto& [control, letter] : {std::pair(kImport, L"I"), {kSample, L"S"}, {kText, L"T"}})
      if (page.GetDlgItem(control)->IsWindowVisible()) seen += letter;
    page.GetDlgItemText(kText, text);
    return seen == L"T" ? seen + L" " + text : seen;
  }

  const PageServices services = GetPageServices();
  controls::TestSkin skin;
  controls::TestHost host{{640, 300}};
  const PagePhone phone;
  CVQThemeManager theme = PagePhone::MakeTheme();
  CTabExtraCompDlg page;
  bool isSaved = true;
};

TEST_F(ExtraItems, LookingAtThemChangesNothing) {
  Open(&theme);
  const struct {
    const wchar_t *name, *seen;
  } cases[] = {{L"dock_left_bg_filler", L"IS"},
               {L"dock_text_color", L"S"},
               {L"dock_rows_integer", L"T 12"},
               {L"dock_left_bg_image", L"I"},
               {L"dock_greeting_text", L"T calm"}};
  EXPECT_EQ(names().GetCount(), static_cast<int>(std::size(cases))) << "all but the font";
  for (const auto& c : cases) {
    Choose(c.name);
    EXPECT_EQ(See(), c.seen) << ToUtf8(c.name);
  }
  page.LoadSections();
  CRect stale;
  EXPECT_FALSE(page.GetDlgItem(kText)->GetUpdateRect(stale)) << "it painted for ever";
  EXPECT_TRUE(isSaved);
}

TEST_F(ExtraItems, AColourKeepsItsTransparency) {
  Open(&theme);
  Choose(L"dock_text_color");
  std::optional<PickedValue> picked;
  GetPageServices().pick = [&](const PickerRequest& request, CWnd*) {
    EXPECT_TRUE(request.colors && !request.files);
    EXPECT_EQ(request.color, RGB(200, 80, 60));
    return picked;
  };
  const auto getColor = [this] {
    return CString(FindItem(theme.GetControlDetails(L"UNKNOWN"), L"dock_text_color")->GetValue<CColor>()->m_strValue);
  };
  Click(page.GetDlgItem(kSample)->m_hWnd, {5, 5});
  EXPECT_EQ(getColor(), L"200,80,60,120") << "cancelled";
  picked = PickedValue{{}, RGB(200, 80, 60)};
  Click(page.GetDlgItem(kSample)->m_hWnd, {5, 5});
  EXPECT_TRUE(isSaved) << "nothing is new";
  picked = PickedValue{{}, RGB(1, 2, 3)};
  Click(page.GetDlgItem(kSample)->m_hWnd, {5, 5});
  EXPECT_EQ(getColor(), L"1,2,3,120");
  EXPECT_FALSE(isSaved);
}

TEST_F(ExtraItems, APictureIsLikeTheFormerOne) {
  Open(&theme);
  const TestFolder folder;
  const CString file = folder.Write(L"x.png", PngOf(MakePicture(60, 40, 0xFF00FF00)));
  for (const wchar_t* const name : {L"dock_left_bg_filler", L"dock_left_bg_image"}) {
    Choose(name);
    GetPageServices().pick = [&](const PickerRequest& request, CWnd*) {
      EXPECT_TRUE(request.files && !request.colors);
      EXPECT_EQ(request.size, CSize(60, 40));
      return PickedValue{file, {}};
    };
    Click(page.GetDlgItem(kImport)->m_hWnd, {5, 5});
    EXPECT_EQ(GetItemImagePath(theme.GetControlDetails(L"UNKNOWN"), name), GetItemPathInPackageTemp(name));
  }
}

TEST_F(ExtraItems, OpensWithoutAny) {
  Open(nullptr);
  EXPECT_EQ(See(), L"");
  EXPECT_EQ(names().GetCount(), 0);
}

TEST(ExtraItemTitle, ComesFromTheName) {
  const struct {
    const wchar_t *name, *group, *caption;
  } cases[] = {
      {L"dock_left_bg_image", L"Dock Left Bg", L"Image"},
      {L"slide_style_BG", L"Slide Style", L"Bg"},
      {L"WALLPAPER", L"", L"Wallpaper"},
      {L"a_b_", L"A B", L""},
      {L"row_2x", L"Row", L"2x"},
      {L"", L"", L""},
  };
  for (const auto& c : cases) {
    const CTabExtraCompDlg::Title title = CTabExtraCompDlg::MakeTitle(c.name);
    EXPECT_EQ(title.group, c.group) << ToUtf8(c.name);
    EXPECT_EQ(title.caption, c.caption) << ToUtf8(c.name);
  }
}

}  // namespace
}  // namespace morvane
