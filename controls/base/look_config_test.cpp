#include "controls/base/look_config.h"

#include <gtest/gtest.h>

#include "controls/base/skins_list.h"
#include "controls/testing/skin.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {

// The parser expects a path relative to the program folder.
CConfigParser Read(const std::string& xml) {
  const TestFolder folder;
  folder.Write(L"look.xml", xml);
  CString up;
  for (const wchar_t character : GetModuleFileName(nullptr))
    if (character == L'\\') up += L"..\\";
  CConfigParser look;
  look.SetCongfigPath(up + folder.GetPath().Mid(3) + L"\\look.xml");
  EXPECT_TRUE(look.ParseConfigXml());
  return look;
}

}  // namespace

TEST(ParseRGBString, TakesThreeNumbersHoweverTheyAreSeparated) {
  const struct {
    const wchar_t* text;
    COLORREF colour;
  } cases[] = {
      {L"255,0,0", RGB(255, 0, 0)},   {L"0 128 255", RGB(0, 128, 255)}, {L"{10,20,30}", RGB(10, 20, 30)},
      {L"7, 8, 9, 10", RGB(7, 8, 9)}, {L"300,-1,x", RGB(44, 255, 0)},   {L"", 0},
  };
  for (const auto& c : cases) EXPECT_EQ(ParseRGBString(c.text), c.colour) << ToUtf8(c.text);
}

TEST(LookConfig, TheShippedOnesFillEveryValue) {
  for (const auto& files : {TestSkin::kNight, TestSkin::kMorning}) {
    const TestSkin skin(files);
    const CConfigParser& look = *CConfigParser::GetThemePtr();
    const auto filled = [](const auto&... values) {
      const auto one = [](const auto& value) {
        if constexpr (std::is_same_v<std::decay_t<decltype(value)>, int>)
          return value != 0;
        else
          return !value.IsEmpty();
      };
      return (one(values) && ...);
    };
    const auto [a1, a2, a3] = look.GetZoltStaticInfo();
    const auto [b1, b2, b3, b4, b5] = look.GetMyListBoxInfo();
    const auto [c1, c2, c3, c4] = look.GetDropButtonInfo();
    const auto [d1, d2, d3, d4, d5, d6, d7] = look.GetDropListInfo();
    const auto [e1, e2, e3, e4, e5, e6, e7, e8, e9, e10, e11] = look.GetCategoryTreeCtrlInfo();
    const auto [f1, f2, f3, f4, f5] = look.GetCSrollBarConfig();
    const auto [g1, g2, g3] = look.GetThemeNameInfo();
    EXPECT_TRUE(filled(a1, a2, a3)) << "ZoltStatic";
    EXPECT_TRUE(filled(b1, b2, b3, b4, b5)) << "MyListBox";
    EXPECT_TRUE(filled(c1, c2, c3, c4)) << "DropButton";
    EXPECT_TRUE(filled(d1, d2, d3, d4, d5, d6, d7)) << "DropList";
    EXPECT_TRUE(filled(e1, e2, e3, e4, e5, e6, e7, e8, e9, e10, e11)) << "CategoryTreeCtrl";
    EXPECT_TRUE(filled(f1, f2, f3, f4, f5)) << "CScrollBar";
    EXPECT_TRUE(filled(g1, g2, g3)) << "ThemeName";
    EXPECT_TRUE(filled(look.GetBaseDlgInfo().strBackgroundColor, look.GetTabDlgInfo().strBackgroundColor,
                       look.GetSliderBkInfo().strBackgroundColor, look.GetShinningDlgInfo().strShinningColor,
                       look.GetSysBtn().strShadowColor));
  }
}

TEST(LookConfig, AnIncompleteSectionTakesTheNextValueOfItsKind) {
  const CConfigParser look = Read(
      "<Look><ZoltStatic><FontSize>0</FontSize><FontType>one</FontType></ZoltStatic>"
      "<ThemeName><FontType>two</FontType></ThemeName></Look>");
  EXPECT_EQ(look.GetZoltStaticInfo().strFontType, L"two");
  EXPECT_EQ(look.GetThemeNameInfo().strFontType, L"");
}

TEST(LookConfig, AnEmptyElementStaysEmpty) {
  const CConfigParser look = Read("<Look><ZoltStatic>\n<FontColor/>\n<FontSize>12</FontSize>\n</ZoltStatic></Look>");
  EXPECT_EQ(look.GetZoltStaticInfo().strFontColor, L"");
  EXPECT_EQ(look.GetZoltStaticInfo().nFontSize, 12);
}

TEST(LookConfig, IsNeverMissing) {
  EXPECT_EQ(CConfigParser::GetThemePtr()->GetThemeNameInfo().nFontSize, 0);
}

TEST(SkinsList, KeepsTheOrderAndAddsToTheList) {
  const TestFolder folder;
  const CString file =
      folder.Write(L"themeList.xml",
                   "<Themes>\n<Theme>\n<Desciption>静谧夜空</Desciption>\n<XmlPath>config1.xml</XmlPath>"
                   "<Description>ignored</Description></Theme>"
                   "<Theme><Desciption/>\n<ResourceDll>b.dll</ResourceDll></Theme></Themes>");
  ThemeInfoList skins;
  EXPECT_FALSE(skins.ParseThemeListXml());
  EXPECT_FALSE(skins.SetXmlPath(folder / L"missing.xml"));
  ASSERT_TRUE(skins.SetXmlPath(file));
  EXPECT_TRUE(skins.ParseThemeListXml());
  ASSERT_EQ(skins.GetCount(), 2);
  EXPECT_EQ(skins.GetHead().strDescription, L"静谧夜空");
  EXPECT_EQ(skins.GetHead().strXmlPath, L"config1.xml");
  EXPECT_EQ(skins.GetTail().strDescription, L"");
  EXPECT_EQ(skins.GetTail().strResourceDll, L"b.dll");
  EXPECT_TRUE(skins.ParseThemeListXml());
  EXPECT_EQ(skins.GetCount(), 4);
}
