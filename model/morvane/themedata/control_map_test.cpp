/*
 * Checks the path functions and lookups on a small map, in which the entries differ by type of
 * screen or by what they lack. It first asks before the map is loaded, then goes through complete
 * entries, an unknown type of screen, and ids that must not be found.
 */
#include "model/morvane/themedata/control_map.h"

#include <gtest/gtest.h>

#include "model/morvane/themedata/testing/phone.h"

using namespace morvane;

TEST(ThemeItemPaths, FollowTheKindOfScreen) {
  const TestPhone phone("");
  // "vertical" in small letters shows that the type ignores case.
  phone.WriteData(L"ControlMap.xml", R"(<Root><image>
    <control controlName="tall" imageID="TALL_ID" moduleName="mms" name="a.png" screenType="vertical"><Path>theme\mms\</Path></control>
    <control controlName="wide" moduleName="mms" name="a.png" screenType="Land"><Path>theme\mms\</Path></control>
    <control controlName="top" moduleName="" name="icon.png" screenType=""><Path>theme\</Path></control>
    <control controlName="other" moduleName="mms" name="a.png" screenType="Round"><Path>theme\mms\</Path></control>
    <control controlName="homeless" name="a.png" screenType=""><Path>theme\</Path></control>
    <control controlName="pathless" moduleName="mms" name="a.png" screenType=""/>
  </image></Root>)");
  EXPECT_EQ(GetItemPathInWorkTree(L"tall"), L"") << "not loaded yet";
  ASSERT_TRUE(ReloadControlMap());

  const struct {
    const wchar_t *id, *inPackage, *inWorkTree;
  } cases[] = {
      {L"tall", L"mms\\res\\large\\a.png", L"theme\\mms\\res\\large\\a.png"},
      {L"wide", L"mms\\res\\large-land\\a.png", L"theme\\mms\\res\\large-land\\a.png"},
      {L"top", L"icon.png", L"theme\\icon.png"},
  };
  const ModulePaths& paths = GetModulePaths();
  for (const auto& c : cases) {
    // Both package folders use the module's name, while the work tree uses the entry's `Path`.
    EXPECT_EQ(GetItemPathInPackageTemp(c.id), paths.packageTemp + c.inPackage);
    EXPECT_EQ(GetItemPathInOpenTemp(c.id), paths.openTemp + c.inPackage);
    EXPECT_EQ(GetItemPathInWorkTree(c.id), paths.workTree + c.inWorkTree);
  }
  // Type "Round" is unknown: the package path is the bare `Path`, while the work tree still puts
  // its root in front.
  EXPECT_EQ(GetItemPathInOpenTemp(L"other"), L"theme\\mms\\");
  EXPECT_EQ(GetItemPathInWorkTree(L"other"), paths.workTree + L"theme\\mms\\");
  // "homeless" lacks its module and "pathless" its `Path`, so neither is loaded; "TALL" differs
  // from "tall" in case.
  for (const wchar_t* id : {L"homeless", L"pathless", L"unknown", L"TALL"}) {
    EXPECT_EQ(GetItemPathInWorkTree(id), L"");
    EXPECT_EQ(GetItemPathInOpenTemp(id), L"");
  }
  EXPECT_EQ(FindFileInControlMap(L"mms", L"a.png")->controlName, L"tall") << "the first one";
  EXPECT_EQ(FindPictureByImageId(L"TALL_ID")->controlName, L"tall");
  EXPECT_FALSE(FindPictureByImageId(L"")) << "most pictures have none";
}
