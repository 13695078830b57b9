/*
 * Checks versions, package names and file names against the one shared package state. Tests
 * therefore reset the version and name they depend on, and a fixed clock makes the digits of the
 * time predictable.
 */
#include "model/morvane/themedata/package_state.h"

#include <gtest/gtest.h>

#include "platform/testing/clock.h"

using namespace morvane;

TEST(ThemePackageState, VersionsRiseToTheirLimit) {
  const struct {
    const wchar_t *before, *after;
  } cases[] = {
      {L"0", L"1"}, {L"12x", L"13"}, {L"abc", L"1"}, {L"2147483646", L"2147483647"}, {L"99999999999", L"2147483647"},
  };
  for (const auto& c : cases) {
    GetPackageState().versionCode = c.before;
    EXPECT_EQ(IncrementVersionCode(), c.after);
  }
  ResetVersionCodeAndPackageName();
  EXPECT_EQ(GetPackageState().versionCode, L"0");
}

TEST(ThemePackageState, ANameStaysWithItsTheme) {
  ResetVersionCodeAndPackageName();
  SetTestClock(CTime(2026, 3, 4, 5, 6, 7));
  EXPECT_EQ(MakeTimeDigits(),
            L"20442026"
            L"34560");
  const CString name = GetPackageName();
  // An MD5 sum has 16 bytes, written as 32 hexadecimal digits.
  EXPECT_EQ(name.GetLength(), 32);
  SetTestClock(CTime(2026, 3, 4, 5, 7, 7));
  EXPECT_EQ(GetPackageName(), name);
  // Back to the moment of the first name, so that only the random number can make the new name
  // differ.
  SetTestClock(CTime(2026, 3, 4, 5, 6, 7));
  ResetVersionCodeAndPackageName();
  EXPECT_NE(GetPackageName(), name) << "another theme of the same moment";
  SetTestClock(CTime());
}

TEST(ThemePackageState, FileNamesSayWhoseThemesTheyAre) {
  const struct {
    const wchar_t *name, *normal;
  } cases[] = {
      {L"abc", L"abc(Quenlo).theme"},
      {L"x(quenlo).THEME", L"x(quenlo).THEME"},
      {L"新建主题.theme", L"新建主题(Quenlo).theme"},
      {L"a.zip", L"a.zip(Quenlo).theme"},
  };
  for (const auto& c : cases) EXPECT_EQ(NormalizeThemeFileName(c.name), c.normal);
}
