/*
 * Fixes some names and numbers of the lists, so that a changed code, such as another number than
 * 97 for IMAGE, is noticed.
 */
#include "model/morvane/themedata/screen_vocabulary.h"

#include <gtest/gtest.h>

using namespace morvane;

TEST(ThemeVocabulary, NamesAreCaseSensitive) {
  EXPECT_EQ(GetControlTypeByName(L"IMAGE"), ControlType::IMAGE);
  EXPECT_EQ(GetControlTypeByName(L"image"), 0);
  EXPECT_EQ(GetControlTypeName(97), L"IMAGE");
  EXPECT_EQ(GetControlTypeName(0), L"");
  EXPECT_EQ(GetControlSetKindByName(L"LOCKSCREEN_CONTROL_SET"), 278);
  EXPECT_EQ(GetControlSetKindByName(L"IMAGE"), 0);
}
