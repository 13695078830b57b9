/*
 * Checks the layers of the colour tables, and how `CThemeData` passes changes on to observers.
 * Set-up writes a small colour file and loads it before each test, which also drops the edits of
 * the test before. `Changes` puts all that a save would write into one line, so that one
 * comparison covers spelling, order and duplicates.
 */
#include "model/morvane/themedata/color_tables.h"

#include <gtest/gtest.h>

#include "model/morvane/themedata/testing/phone.h"
#include "model/morvane/themedata/theme_data.h"

using namespace morvane;

namespace {

class ThemeColors : public testing::Test {
 protected:
  void SetUp() override {
    // The colour without a name must be skipped by the loader.
    m_phone.WriteData(L"colors.xml", R"(<resources>
      <color>nameless</color><color name="clock">0xFFFFFFFF</color><color name="title">1,2,3,4</color></resources>)");
    ASSERT_TRUE(LoadColorTables());
  }

  // "clock=1 title=2"
  static CString Changes() {
    const ThemeItems items = GetColorItemList().value();
    CString text;
    for (const CControlDetails& item : items) {
      text += (text.IsEmpty() ? L"" : L" ") + item.name + L"=" + item.GetValue<CColor>()->m_strValue;
    }
    return text;
  }

  const TestPhone m_phone{""};
};

}  // namespace

TEST_F(ThemeColors, EachChangedOneIsSavedOnce) {
  EXPECT_EQ(Changes(), L"");
  EXPECT_TRUE(SetThemeColorValue(L"clock", L"1"));
  // Another spelling reaches the same entry, so this replaces the first edit.
  EXPECT_TRUE(SetThemeColorValue(L"CLOCK", L"2"));
  EXPECT_FALSE(SetThemeColorValue(L"unknown", L"3"));
  EXPECT_EQ(Changes(), L"clock=2") << "as the phone spells it";
  EXPECT_EQ(GetColorByName(L"Clock"), L"2");
  EXPECT_EQ(GetColorByName(L"unknown"), L"unknown");
  EXPECT_EQ(GetThemeColor(L"clock"), L"0xFFFFFFFF");
}

TEST_F(ThemeColors, EditsAreTakenBackToWhatTheThemeBrought) {
  // The spaces around 5 are expected to go, the unknown name to be ignored, and "title", which has
  // no value, to stay at the phone's colour.
  LoadThemeColors({MakeColorItem(L"CLOCK", L" 5 "), MakeColorItem(L"unknown", L"6"), {L"title"}});
  EXPECT_EQ(Changes(), L"clock=5");
  SetThemeColorValue(L"clock", L"7");
  SetThemeColorValue(L"title", L"8");
  EXPECT_EQ(Changes(), L"clock=7 title=8");

  CString color;
  EXPECT_TRUE(ResolveThemeColorName(L"clock", color));
  EXPECT_EQ(color, L"5");
  // The theme brought no title, so the phone's own colour comes back.
  EXPECT_TRUE(ResolveThemeColorName(L"title", color));
  EXPECT_EQ(color, L"1,2,3,4");
  EXPECT_FALSE(ResolveThemeColorName(L"unknown", color));
  EXPECT_EQ(Changes(), L"clock=5");

  LoadThemeColors({});
  EXPECT_EQ(Changes(), L"") << "a new theme";
}

TEST_F(ThemeColors, StayWhenTheirFileIsAway) {
  SetThemeColorValue(L"clock", L"0xFF102030");
  DeleteFile(GetModulePaths().colors);
  EXPECT_FALSE(LoadColorTables());
  EXPECT_EQ(GetColorByName(L"clock"), L"0xFF102030");

  ReleaseColorTables();
  // Released tables give nothing at all, unlike loaded tables without changes, which give an empty
  // list.
  EXPECT_FALSE(GetColorItemList());
  EXPECT_EQ(GetColorByName(L"clock"), L"clock");
  // A file without colours still counts as loaded.
  m_phone.WriteData(L"colors.xml", "<resources/>");
  EXPECT_TRUE(LoadColorTables());
}

namespace {

struct Cell : CObserver {
  Cell(const wchar_t* key) : shown(key) {}
  // True means that this cell shows the colour, which is expected to end the search for further
  // cells.
  bool Update(const CString& key, const CString& value) override {
    if (key != shown) return false;
    changes.push_back(value);
    return true;
  }
  CString shown;
  std::vector<CString> changes;
};

}  // namespace

TEST_F(ThemeColors, TheFirstCellThatShowsItIsNotified) {
  Cell title(L"title"), clock(L"clock"), second(L"clock");
  CThemeData data;
  for (Cell* cell : {&title, &clock, &clock, &second}) data.Attach(cell);
  EXPECT_TRUE(data.SetColor(L"clock", L"0x0A0B0C0D"));
  // The alpha byte 0A is dropped; 0B, 0C and 0D are 11, 12 and 13.
  EXPECT_EQ(data.GetColor(L"clock"), RGB(11, 12, 13));
  EXPECT_FALSE(data.SetColor(L"unknown", L"1"));
  data.Detach(&clock);  // was attached twice: one registration is left
  EXPECT_TRUE(data.ReloadColor(L"clock"));
  data.Detach(&clock);
  data.SetColor(L"clock", L"9");
  EXPECT_EQ(title.changes.size(), 0u);
  // One value for each change, although the cell was attached twice at first: the edit, then the
  // phone's colour after the reload. The 9 went to `second`, since `clock` was gone by then.
  EXPECT_EQ(clock.changes, (std::vector<CString>{L"0x0A0B0C0D", L"0xFFFFFFFF"}));
  EXPECT_EQ(second.changes, (std::vector<CString>{L"9"}));
}
