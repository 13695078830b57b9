/*
 * Checks the temporary file name against a fixed clock, and the failure without a folder.
 */
#include "controls/online/temp_file_name.h"

#include <gtest/gtest.h>

#include "platform/testing/clock.h"
#include "platform/testing/folder.h"

namespace controls {
namespace {

TEST(TempFileName, MakesTheFolderAndTellsTheTime) {
  const TestFolder folder;
  SetTestClock(CTime(2026, 3, 4, 5, 6, 7));
  // Year 2026, day 4, hour 5, minute 6 and 0 milliseconds, without padding, give 20264560.
  EXPECT_EQ(MakeFolderTempFileName(folder / L"a\\temp\\", L"xml"), folder / L"a\\temp\\TempFile20264560.xml");
  EXPECT_TRUE(PathFileExists(folder / L"a\\temp"));
  // A file stands where the parent folder should be, so the folder cannot be made.
  EXPECT_EQ(MakeFolderTempFileName(folder.Write(L"file", "") + L"\\temp\\", L"xml"), L"");
  SetTestClock(CTime());
}

}  // namespace
}  // namespace controls
