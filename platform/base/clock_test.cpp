/*
 * Fixes the clock and reads it back through both interfaces.
 */
#include "platform/base/clock.h"

#include <gtest/gtest.h>

#include "platform/testing/clock.h"

namespace {

class Clock : public testing::Test {
 protected:
  // The fixed time is shared by the whole process and would otherwise leak into later tests.
  void TearDown() override { SetTestClock(CTime()); }
};

TEST_F(Clock, ReportsTheSameTimeEverywhere) {
  SetTestClock(CTime(2024, 2, 29, 23, 5, 9));
  SYSTEMTIME now;
  GetLocalTime(&now);
  EXPECT_EQ(now.wYear, 2024);
  EXPECT_EQ(now.wMonth, 2);
  EXPECT_EQ(now.wDay, 29);
  // A Thursday: 4 where Sunday is 0, but 5 in `CTime`, where Sunday is 1.
  EXPECT_EQ(now.wDayOfWeek, 4);
  EXPECT_EQ(now.wHour, 23);
  const CTime time = CTime::GetCurrentTime();
  EXPECT_EQ(time.GetDayOfWeek(), 5);
  EXPECT_EQ(time.GetMinute(), 5);
  EXPECT_STREQ(time.Format(L"%Y-%m-%d %H:%M:%S 星期"), L"2024-02-29 23:05:09 星期");
}

}  // namespace
