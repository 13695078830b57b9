/*
 * Checks which items reach the style, under which key, and which value wins when sections compete.
 * The tests build sections from a few invented items, load them with ReplaceThemeStyle and read
 * them back through GetThemeStyle; some also query the vocabulary functions directly. The style is
 * shared by the whole process, so the fixture empties it after each test.
 */
#include "model/morvane/emulator/components/theme_style.h"

#include <gtest/gtest.h>

#include <set>

#include "model/morvane/emulator/components/item_vocabulary.h"
#include "model/morvane/emulator/components/style_slots.h"

namespace morvane {
namespace {

// The type serves as a marker: the tests compare it to see which filler has arrived.
CControlDetails MakeFiller(const wchar_t* name, const wchar_t* type) {
  return {name, CControlDetails::kFiller, CUIFilledArea{type}};
}
CControlDetails MakePicture(const wchar_t* name, const wchar_t* path, const wchar_t* id = L"") {
  VqCompImage image;
  image.path = path;
  image.imageid = id;
  return {name, CControlDetails::kImage, image};
}

struct ThemeStyleTest : testing::Test {
  // Runs even after a failed ASSERT, so the next test starts with an empty style.
  ~ThemeStyleTest() override { ReleaseThemeStyle(); }
};

TEST_F(ThemeStyleTest, EachComponentKnowsItsKeys) {
  const struct {
    StyleOwner owner;
    const wchar_t *name, *key;  // the item's name, and the key that finds it
  } cases[] = {
      {StyleOwner::kMainMenu, L"MAINMENU_default_bg_filler", L"mainmenu_default_bg_filler"},
      {StyleOwner::kMainMenu, L"MAIN_menu_background_filler", nullptr},
      {StyleOwner::kListMenu, L"List_view_top_filler", nullptr},
      {StyleOwner::kStatusBar, L"status_icon_bar_filler", L"status_icon_bar_filler"},
      {StyleOwner::kStatusBar, L"title_filler", nullptr},
  };
  for (const auto& c : cases) {
    ReplaceThemeStyle({{c.owner, {MakeFiller(c.name, L"loaded")}}});
    // A null key means that the component must ignore the item. The lower-case name is then looked
    // up, and an empty type is expected there.
    const CString key = c.key ? CString(c.key) : CString(c.name).MakeLower();
    EXPECT_EQ(GetThemeStyle()->fillers[key].type, c.key ? L"loaded" : L"") << ToUtf8(c.name);
  }

  ReplaceThemeStyle({{StyleOwner::kListSubMenu,
                      {MakeColorItem(L"GRID_item_text_color", L"1"), MakeColorItem(L"LIST_separator_color", L"1")}}});
  EXPECT_EQ(GetThemeStyle()->colors[L"grid_item_text_color"], L"1");
  EXPECT_EQ(GetThemeStyle()->colors[L"list_separator_color"], L"");
}

// The list menu has a picture under these keys, the cascade menu a filler.
TEST_F(ThemeStyleTest, OneKeyMayStandForTwoKinds) {
  for (const wchar_t* key : {L"status_bar_background_filler", L"status_bar_close_on_filler"}) {
    // The list menu comes second on purpose: if it accepted the filler, "wrong" would overwrite
    // "right".
    ReplaceThemeStyle({{StyleOwner::kCascadeMenu, {MakeFiller(key, L"right"), MakePicture(key, L"b.png")}},
                       {StyleOwner::kListMenu, {MakeFiller(key, L"wrong"), MakePicture(key, L"a.png")}}});
    EXPECT_EQ(GetThemeStyle()->fillers[key].type, L"right");
    EXPECT_EQ(GetThemeStyle()->pictures[key], L"a.png");
  }
  // Store does not keep owners apart, so a type and key listed for two components would let one
  // overwrite the other.
  std::set<std::pair<int, CString>> all;
  for (const StyleSlotGroup& group : kStyleSlots) {
    for (const CString& key : SplitKeys(group.keys)) {
      EXPECT_TRUE(all.emplace(group.type, key).second) << "of two components: " << ToUtf8(key);
    }
  }
}

TEST_F(ThemeStyleTest, NothingStaysButForADrawingThatGoesOn) {
  const CString key = L"menu_background_filler";
  ReplaceThemeStyle({{StyleOwner::kCascadeMenu, {MakeFiller(key, L"old")}}});
  // This pointer keeps the old object alive, as for a drawing that began before the replacement.
  const auto before = GetThemeStyle();
  ReplaceThemeStyle({});
  EXPECT_EQ(GetThemeStyle()->fillers[key].type, L"");
  EXPECT_EQ(before->fillers[key].type, L"old");
}

TEST_F(ThemeStyleTest, LauncherIconsAreThoseOfTheLastSection) {
  const ThemeItems section = {MakePicture(L"ic_launcher_clock_image", L"1.png"),
                              MakePicture(L"ic_launcher_unknown_image", L"2.png"),
                              MakePicture(L"ic_launcher_browser_image", L"3.png")};
  // The same section twice would give four icons if the second did not clear the first; the
  // unknown name is dropped, which leaves two.
  ReplaceThemeStyle({{StyleOwner::kMainMenu, section}, {StyleOwner::kMainMenu, section}});
  const auto style = GetThemeStyle();
  ASSERT_EQ(style->launcherIcons.size(), 2u);
  EXPECT_EQ(style->launcherIcons[0].imageid, L"IC_LAUNCHER_CLOCK_IMG_ID");
  EXPECT_EQ(style->launcherIcons[1].itemName, L"ic_launcher_browser_image");
  EXPECT_EQ(style->launcherIcons[1].path, L"3.png");
}

TEST_F(ThemeStyleTest, PicturesOfTheLockScreenGoByTheirId) {
  // The item's name matches no key, so the picture can only have been found by its id.
  ReplaceThemeStyle({{StyleOwner::kLockScreen, {MakePicture(L"any name", L"a.png", L"lock_slider_bg_img")}}});
  EXPECT_EQ(GetThemeStyle()->pictures[L"lock_slider_bg_img"], L"a.png");
}

TEST_F(ThemeStyleTest, ScreensGetTheirOwnItems) {
  const CString key = L"zolt_mms_send_btn_color";
  const std::vector<CString> screens = GetScreensOfItem(key);
  EXPECT_EQ(screens,
            (std::vector<CString>{L"MMI_SCRCATEGORY_MDSSAGE_DETAIL_ID", L"MMI_SCRCATEGORY_MDSSAGE_DETAIL_LAND_ID"}));
  EXPECT_EQ(GetScreensOfItem(L"idle_scr_time_color").size(), 18u);
  EXPECT_TRUE(GetScreensOfItem(L"IDLE_scr_time_color").empty());

  // Both sections have no owner. The second value must replace the first, not add another item,
  // hence the size of 1 below.
  ReplaceThemeStyle({{{}, {MakeColorItem(key, L"1,2,3")}}, {{}, {MakeColorItem(key, L"4,5,6")}}});
  const auto style = GetThemeStyle();
  for (const CString& screen : screens) {
    // Lower case proves that the search ignores case. MakeLower changes its string in place, so it
    // works on a copy.
    const CScreenThemeInfo* const info = style->FindScreen(CString(screen).MakeLower());
    ASSERT_TRUE(info);
    ASSERT_EQ(info->items.size(), 1u);
    EXPECT_EQ(info->items[0].GetValue<CColor>()->m_strValue, L"4,5,6");
  }
  EXPECT_FALSE(style->FindScreen(L"MMI_SCRCATEGORY33_ID"));
}

TEST_F(ThemeStyleTest, FillersNameTheirAreas) {
  EXPECT_EQ(GetFilledAreaIdByFiller(L"MAIN_MENU_BACKGROUND_FILLER"), L"LIST_FILLEDAREA_ID");
  EXPECT_EQ(GetFilledAreaIdByFiller(L"POPUP_bkg_image"), L"popup_bkg_image");
  EXPECT_EQ(GetFilledAreaIdByFiller(L"scrollbar_background_filler"), L"");
}

}  // namespace
}  // namespace morvane
