#include "controls/base/library.h"

#include <gtest/gtest.h>

#include "platform/resource/resource.h"

using namespace controls;

TEST(Library, ItsTextsAreFoundFromEverywhere) {
  const HINSTANCE program = AfxGetResourceHandle();
  ASSERT_NE(program, GetLibraryModule());
  EXPECT_EQ(LoadDllString(8286), L"ririv");
  EXPECT_EQ(LoadDllString(1), L"");

  CString text;
  EXPECT_FALSE(text.LoadString(program, 8286));
  EXPECT_TRUE(text.LoadString(8286));
  EXPECT_EQ(text, L"ririv");
}
