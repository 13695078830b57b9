/*
 * Follows values from the entries of a theme through the items of the pages to the look of the
 * phone, and checks the conversions on the way. The tests that go through a manager share a
 * fixture, because the editor services and the theme style are global and would otherwise carry
 * over into the next test. Themes are built in place with MakeEntry and MakeColor. The look is
 * read only after SetThemeName, which fills it.
 */
#include "model/morvane/pages/theme/theme_manager.h"

#include <gtest/gtest.h>

#include "model/morvane/emulator/components/theme_style.h"
#include "model/morvane/pages/theme/component_colors.h"
#include "model/morvane/pages/theme/item_values.h"
#include "model/morvane/themedata/editor_services.h"

namespace morvane {
namespace {

using Item = CControlDetails;

CTMCompDetails MakeEntry(const wchar_t* category, const wchar_t* section, const wchar_t* key, int type,
                         decltype(Item::value) detail) {
  return {L"", section, key, type, category, std::move(detail)};
}
CTMCompDetails MakeColor(const wchar_t* category, const wchar_t* section, const wchar_t* key, const wchar_t* color) {
  return MakeEntry(category, section, key, Item::kColor, CColor{color});
}

struct ThemeManagerTest : testing::Test {
  ThemeManagerTest() {
    // Records each report about the saved state, so a test can check both the value and how often
    // it came.
    GetEditorServices().setThemeSaved = [this](bool saved) { savedStates.push_back(saved); };
  }
  ~ThemeManagerTest() override {
    // The callback holds a pointer to this fixture, so it has to go before the fixture does.
    GetEditorServices() = {};
    ReleaseThemeStyle();
  }
  std::vector<bool> savedStates;
};

// "none" tells a missing item, or one of another type, from a colour whose text is empty.
CString GetColor(const ThemeItems& items, const wchar_t* name) {
  const Item* const item = FindItem(items, name);
  return item && item->GetValue<CColor>() ? item->GetValue<CColor>()->m_strValue : CString(L"none");
}

TEST(ItemValues, ABorderIsSeenOnAFillerThatHadNone) {
  ThemeItems items = {{L"title_filler", Item::kFiller, CUIFilledArea{L"UI_FILLED_AREA_TYPE_COLOR", L"1,2,3"}}};
  WriteItemValue(items.front(), L"4,5,6", ValuePart::kBorderColor);
  // Converts a copy at each call, so the item itself stays in the form of the pages between the
  // two writes.
  const auto flags = [&] { return ToComponentColors(items).front().GetValue<CUIFilledArea>()->type; };
  EXPECT_EQ(flags(), L"UI_FILLED_AREA_SINGLE_BORDER|UI_FILLED_AREA_TYPE_COLOR");
  // This write leaves the border flag in the item. It is the conversion that drops it, because the
  // colour stands for no border.
  WriteItemValue(items.front(), L"0,0,255,0", ValuePart::kBorderColor);
  EXPECT_EQ(flags(), L"UI_FILLED_AREA_TYPE_COLOR");
}

TEST_F(ThemeManagerTest, ReadsAllThemesOfTheNameAndWritesTheLast) {
  // Two themes called "Lake" enclose one called "lake". The last one has "list_b_color" three
  // times: in another category, as a literal, and as the colour that the update should reach.
  CVQThemeManager manager({{L"Lake", {MakeColor(L"ListMenu", L"list", L"A_Color", L" 1,1,1 ")}},
                           {L"lake", {MakeColor(L"ListMenu", L"list", L"X_Color", L"9,9,9")}},
                           {L"Lake",
                            {MakeColor(L"Other", L"list", L"B_Color", L"2,2,2"),
                             MakeEntry(L"ListMenu", L"list", L"B_Color", Item::kLiteral, CString_List{L"", L"word"}),
                             MakeColor(L"ListMenu", L"list", L"B_Color", L"3,3,3")}}});
  manager.SetThemeName(L"Lake");
  EXPECT_TRUE(manager.HasComponent(L"lake"));
  EXPECT_FALSE(manager.HasComponent(L"LAKE"));
  ThemeItems items = manager.GetControlDetails(L"ListMenu");
  // One item comes from the first "Lake" and two from the last.
  ASSERT_EQ(items.size(), 3u) << "no theme in another case, no other category";
  EXPECT_EQ(GetColor(items, L"list_a_color"), L"1,1,1");

  // Both items are colours. The first has no entry in the last theme, and the second must pass
  // over the literal of the same name.
  items = {MakeColorItem(L"list_a_color", L"7,7,7"), MakeColorItem(L"list_b_color", L"8,8,8")};
  manager.UpdateItems(L"ListMenu", items);
  // Exactly one report: choosing the theme before didn't count as a change.
  EXPECT_EQ(savedStates, std::vector<bool>{false});
  items = manager.GetControlDetails(L"ListMenu");
  EXPECT_EQ(GetColor(items, L"list_a_color"), L"1,1,1") << "the last theme lacks it";
  // Two items are called "list_b_color" here, so they are told apart by position.
  EXPECT_EQ(items[1].GetValue<CString_List>()->value, L"word") << "another type";
  EXPECT_EQ(items[2].GetValue<CColor>()->m_strValue, L"8,8,8");
  // Same name and type, but the category differs, so the update left it alone.
  EXPECT_EQ(GetColor(manager.GetControlDetails(L"Other"), L"list_b_color"), L"2,2,2");
  EXPECT_TRUE(CVQThemeManager().GetControlDetails(L"ListMenu").empty());
}

TEST_F(ThemeManagerTest, FontsAndNumbersHaveTheirOwnForm) {
  // The theme has an empty name, as has the manager at first, so it is the current one without
  // SetThemeName.
  CVQThemeManager manager({{L"",
                            {MakeEntry(L"Idle", L"a", L"font", Item::kFont, CTextFont{L"MMI_large_font"}),
                             MakeEntry(L"Idle", L"a", L"integer", Item::kInteger, CString_List{L"", L"7"})}}});
  ThemeItems items = manager.GetControlDetails(L"Idle");
  EXPECT_EQ(items[0].GetValue<CTextFont>()->name, L"2");
  *items[0].GetValue<CTextFont>() = {L"0", L"0", L"yes", L"1"};
  // Changing the items doesn't touch the theme until they are stored.
  items[1].GetValue<CString_List>()->value = L"12 px";
  manager.StoreControlDetails(L"Idle", items);
  items = manager.GetControlDetails(L"Idle");
  const CTextFont font = *items[0].GetValue<CTextFont>();
  // Joins the index and the three flags to check them at once. Index "0" has gone through
  // MMI_small_font and back, and "yes" has become "0".
  EXPECT_EQ(font.name + font.bold + font.italic + font.underline, L"0001");
  EXPECT_EQ(items[1].GetValue<CString_List>()->value, L"12");

  // Names are compared with case, so this one is unknown and gets the index of the default font.
  EXPECT_EQ(CVQThemeManager::GetFontIndex(L"mmi_large_font"), L"1");
  EXPECT_EQ(CVQThemeManager::GetFontName(L"1"), L"MMI_medium_font");
  // No font has index "7", which gives the default name.
  EXPECT_EQ(CVQThemeManager::GetFontName(L"7"), L"MMI_default_font");
}

// Every category that a page writes is seen on the phone.
TEST_F(ThemeManagerTest, ComponentsFollow) {
  // One entry each for a colour, a number and a filler, from three categories, since the style
  // keeps these kinds in separate lists.
  CVQThemeManager manager(
      {{L"Lake",
        {MakeColor(L"SubMenu", L"list", L"separator_color", L"1,2,3"),
         MakeEntry(L"UNKNOWN", L"bg", L"opacity_low_integer", Item::kInteger, CString_List{L"", L"90"}),
         MakeEntry(L"CascadeMenu", L"menu", L"background_filler", Item::kFiller,
                   CUIFilledArea{L"UI_FILLED_AREA_TYPE_COLOR", L"1,2,3,4"})}}});
  manager.SetThemeName(L"Lake");
  // The colour had no alpha, so 255 is put in front; the filler below brings its own, 4.
  EXPECT_EQ(GetThemeStyle()->colors[L"list_separator_color"], L"255,1,2,3");
  EXPECT_EQ(GetThemeStyle()->fillers[L"menu_background_filler"].fillColor, L"4,1,2,3");
  EXPECT_EQ(GetThemeStyle()->numbers[L"bg_opacity_low_integer"], L"90");
  // No theme has this name, so the refresh replaces the look with empty sections.
  manager.SetThemeName(L"Hill");
  EXPECT_EQ(GetThemeStyle()->colors[L"list_separator_color"], L"") << "nothing stays of the other theme";
}

TEST(ComponentColors, PutAlphaFirst) {
  // The default name "x" is no outline, so pure blue is an ordinary colour there. The named rows
  // show when it means no border: with no alpha or alpha 0, but not when blue is 254, nor for the
  // popup's border.
  const struct {
    const wchar_t *item, *component, *name = L"x";
  } colors[] = {{L"1,2,3", L"255,1,2,3"},
                {L"1, 2, 3, 4", L"4,1,2,3"},
                {L"", L""},
                {L"a_key", L"a_key"},
                {L"0,0,255", L"255,0,0,255"},
                {L"0,0,255", L"0,0,255", L"title_text_border_color"},
                {L"0, 0, 255, 0", L"0,0,255", L"title_text_border_color"},
                {L"0,0,254", L"255,0,0,254", L"title_text_border_color"},
                {L"0,0,255", L"255,0,0,255", L"popup_screen_border_color"}};
  for (const auto& c : colors)
    EXPECT_EQ(GetColor(ToComponentColors({MakeColorItem(c.name, c.item)}), c.name), c.component) << ToUtf8(c.item);

  // The border flag stands last here, so dropping it must also leave no "|" at the end.
  const wchar_t kBoth[] = L"UI_FILLED_AREA_TYPE_COLOR|UI_FILLED_AREA_SINGLE_BORDER";
  const struct {
    const wchar_t *item, *component, *type;
  } borders[] = {{L"0,0,255", L"0,0,255", L"UI_FILLED_AREA_TYPE_COLOR"},
                 {L"0,0,255,0", L"0,0,255,0", L"UI_FILLED_AREA_TYPE_COLOR"},
                 {L"0,0,255,9", L"9,0,0,255", kBoth},
                 {L"0,0,254", L"255,0,0,254", kBoth}};
  for (const auto& c : borders) {
    const ThemeItems items = ToComponentColors({{L"x", Item::kFiller, CUIFilledArea{kBoth, L"1,2,3", c.item}}});
    // Where the border is dropped, its colour is expected unchanged, as in "0,0,255,0". A visible
    // one has its alpha in front: "0,0,255,9" becomes "9,0,0,255".
    EXPECT_EQ(items[0].GetValue<CUIFilledArea>()->borderColor, c.component);
    EXPECT_EQ(items[0].GetValue<CUIFilledArea>()->type, c.type) << ToUtf8(c.item);
  }
}

}  // namespace
}  // namespace morvane
