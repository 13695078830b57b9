#include "model/morvane/emulator/components/theme_style.h"

#include <gtest/gtest.h>

#include <set>

#include "model/morvane/emulator/components/item_vocabulary.h"
#include "model/morvane/emulator/components/style_slots.h"

namespace morvane {
namespace {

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
  ~ThemeStyleTest() override { ReleaseThemeStyle(); }
};

TEST_F(ThemeStyleTest, EachComponentKnowsItsKeys) {
  const struct {
    StyleOwner owner;
    const wchar_t *name, *key;  // of the item, and where it is found
  } cases[] = {
      {StyleOwner::kMainMenu, L"MAINMENU_default_bg_filler", L"mainmenu_default_bg_filler"},
      {StyleOwner::kMainMenu, L"MAIN_menu_background_filler", nullptr},
      {StyleOwner::kListMenu, L"List_view_top_filler", nullptr},
      {StyleOwner::kStatusBar, L"status_icon_bar_filler", L"status_icon_bar_filler"},
      {StyleOwner::kStatusBar, L"title_filler", nullptr},
  };
  for (const auto& c : cases) {
    LoadThemeItems(c.owner, {MakeFiller(c.name, L"loaded")});
    const CString key = c.key ? CString(c.key) : CString(c.name).MakeLower();
    EXPECT_EQ(GetThemeStyle()->fillers[key].type, c.key ? L"loaded" : L"") << ToUtf8(c.name);
  }

  LoadThemeItems(StyleOwner::kListSubMenu, {MakeColorItem(L"GRID_item_text_color", L"1"), MakeColorItem(L"x", L"2")});
  LoadThemeItems(StyleOwner::kListSubMenu, {MakeColorItem(L"LIST_separator_color", L"1")});
  EXPECT_EQ(GetThemeStyle()->colors[L"grid_item_text_color"], L"1");
  EXPECT_EQ(GetThemeStyle()->colors[L"list_separator_color"], L"");
}

// The list menu has a picture under these keys, the cascade menu a filler.
TEST_F(ThemeStyleTest, OneKeyMayStandForTwoKinds) {
  for (const wchar_t* key : {L"status_bar_background_filler", L"status_bar_close_on_filler"}) {
    LoadThemeItems(StyleOwner::kListMenu, {MakeFiller(key, L"wrong"), MakePicture(key, L"a.png")});
    EXPECT_EQ(GetThemeStyle()->fillers[key].type, L"");
    LoadThemeItems(StyleOwner::kCascadeMenu, {MakeFiller(key, L"right"), MakePicture(key, L"b.png")});
    EXPECT_EQ(GetThemeStyle()->fillers[key].type, L"right");
    EXPECT_EQ(GetThemeStyle()->pictures[key], L"a.png");
  }
  std::set<std::pair<int, CString>> all;
  for (const StyleSlotGroup& group : kStyleSlots) {
    for (const CString& key : SplitKeys(group.keys)) {
      EXPECT_TRUE(all.emplace(group.type, key).second) << "of two components: " << ToUtf8(key);
    }
  }
}

TEST_F(ThemeStyleTest, WhatASectionLacksStays) {
  LoadThemeItems(StyleOwner::kCascadeMenu, {MakeFiller(L"menu_background_filler", L"old")});
  const auto before = GetThemeStyle();
  LoadThemeItems(StyleOwner::kCascadeMenu, {MakeFiller(L"highlight_pressed_filler", L"new")});
  EXPECT_EQ(GetThemeStyle()->fillers[L"menu_background_filler"].type, L"old");
  EXPECT_EQ(before->fillers[L"highlight_pressed_filler"].type, L"") << "a drawing that goes on";
}

TEST_F(ThemeStyleTest, LauncherIconsAreThoseOfTheLastSection) {
  const ThemeItems section = {MakePicture(L"ic_launcher_clock_image", L"1.png"),
                              MakePicture(L"ic_launcher_unknown_image", L"2.png"),
                              MakePicture(L"ic_launcher_browser_image", L"3.png")};
  for (int i = 0; i < 2; ++i) LoadThemeItems(StyleOwner::kMainMenu, section);
  const auto style = GetThemeStyle();
  ASSERT_EQ(style->launcherIcons.size(), 2u);
  EXPECT_EQ(style->launcherIcons[0].imageid, L"IC_LAUNCHER_CLOCK_IMG_ID");
  EXPECT_EQ(style->launcherIcons[1].itemName, L"ic_launcher_browser_image");
  EXPECT_EQ(style->launcherIcons[1].path, L"3.png");
}

TEST_F(ThemeStyleTest, PicturesOfTheLockScreenGoByTheirId) {
  LoadThemeItems(StyleOwner::kLockScreen, {MakePicture(L"any name", L"a.png", L"lock_slider_bg_img")});
  EXPECT_EQ(GetThemeStyle()->pictures[L"lock_slider_bg_img"], L"a.png");
}

TEST_F(ThemeStyleTest, ScreensGetTheirOwnItems) {
  const CString key = L"zolt_mms_send_btn_color";
  const std::vector<CString> screens = GetScreensOfItem(key);
  EXPECT_EQ(screens,
            (std::vector<CString>{L"MMI_SCRCATEGORY_MDSSAGE_DETAIL_ID", L"MMI_SCRCATEGORY_MDSSAGE_DETAIL_LAND_ID"}));
  EXPECT_EQ(GetScreensOfItem(L"idle_scr_time_color").size(), 18u);
  EXPECT_TRUE(GetScreensOfItem(L"IDLE_scr_time_color").empty());

  for (const wchar_t* color : {L"1,2,3", L"4,5,6"}) LoadScreenItems({MakeColorItem(key, color)});
  const auto style = GetThemeStyle();
  for (const CString& screen : screens) {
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
