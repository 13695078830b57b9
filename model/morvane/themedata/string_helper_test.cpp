/*
 * Checks the text conversions through tables of cases, mostly short, odd or empty input, and then
 * the trimming and comparison of the records that hold such texts.
 */
#include "model/morvane/themedata/string_helper.h"

#include <gtest/gtest.h>

#include "model/morvane/themedata/control_details.h"

using namespace morvane;
using Helper = CStringHelper;

TEST(ThemeTexts, Conversions) {
  // The functions share one signature, so a pointer in each row selects the conversion. The rows
  // with odd input show what is skipped, cut off or refused.
  const struct {
    CString (*convert)(const CString&);
    const wchar_t *text, *result;
  } cases[] = {
      {Helper::HexToDecimal, L"1F", L"31"},
      {Helper::HexToDecimal, L"1 f", L"31"},
      {Helper::HexToDecimal, L"g1", L""},
      {Helper::HexToDecimal, L"", L"0"},
      {Helper::HexToRgbString, L"0XFF102030", L"255,16,32,48"},
      {Helper::HexToRgbString, L"0xFF102", L"255,16"},
      {Helper::HexToRgbString, L"ff00ff", L"ff00ff"},
      {Helper::HexToRgbString, L"0x", L""},
      {Helper::DecimalListToHex, L"{255, 16,32 48,5}", L"0xff102030"},
      {Helper::DecimalListToHex, L"1,2", L"0x0102"},
      {Helper::GetAlphaText, L"", L"100"},
      {Helper::GetAlphaText, L"1,2,3,50", L"50"},
      {Helper::GetAlphaText, L"7", L"7"},
  };
  for (const auto& c : cases) EXPECT_EQ(c.convert(c.text), c.result) << ToUtf8(c.text);
}

TEST(ThemeTexts, Colours) {
  // Alpha is filled first, then red, green and blue. So 0,0,0 sets alpha, red and green to 0 and
  // leaves blue at 255.
  const struct {
    const wchar_t* text;
    int alpha;
    COLORREF color;
  } cases[] = {
      {L"128,10,20,30", 128, RGB(10, 20, 30)},
      {L"255,1", 255, RGB(1, 255, 255)},
      {L"", 255, RGB(255, 255, 255)},
      {L"0,0,0", 0, RGB(0, 0, 255)},
  };
  for (const auto& c : cases) {
    // Starts at a value that differs from the default 255, so the rows with missing numbers prove
    // that the call writes it.
    int alpha = 0;
    EXPECT_EQ(Helper::ArgbStringToColor(c.text, &alpha), c.color) << ToUtf8(c.text);
    EXPECT_EQ(alpha, c.alpha) << ToUtf8(c.text);
    EXPECT_EQ(Helper::StringToColor(c.text), c.color) << ToUtf8(c.text);
  }
}

TEST(ThemeTexts, Rectangles) {
  // The texts start with top, but the expected rectangles are left, top, right, bottom, hence 20
  // before 10.
  const struct {
    const wchar_t* text;
    CRect rect;
  } cases[] = {
      {L"10,20,30,40", {20, 10, 50, 50}},
      {L"10,20", {20, 10, 40, 30}},  // the last number repeats
      {L"", {0, 0, 0, 0}},
  };
  for (const auto& c : cases) EXPECT_EQ(Helper::StringToRect(c.text), c.rect) << ToUtf8(c.text);
}

TEST(ThemeRecords, TextsHaveNoBlanksAtTheirEnds) {
  const CControlDetails color = MakeColorItem(L" key ", L" 10,20,30 ");
  EXPECT_EQ(color.GetValue<CColor>()->m_strValue, L"10,20,30");
  // The name is an ordinary text and keeps its blanks; just the colour value is trimmed.
  EXPECT_EQ(color.name, L" key ");

  CString_List list;
  list.value = L" a ", list.size = L" 1 ";
  EXPECT_EQ(list.value, L"a");
  EXPECT_EQ(list.size, L" 1 ");

  CUIFilledArea area, other;
  // These differ in case and in a trailing blank: the blank goes at assignment, the case is
  // ignored by the comparison.
  area.type = L"color ", other.type = L"COLOR";
  EXPECT_EQ(area, other);
}
