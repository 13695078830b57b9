/*
 * Checks two calendars against fixed dates: the lunar date as a text, and the number of the week
 * in which a month begins. The lunar cases include leap months, days around a new year and both
 * ends of the range, beyond which the text is empty.
 */
#include "model/morvane/emulator/components/calendar.h"

#include <gtest/gtest.h>

#include "model/morvane/emulator/components/lunar_calendar.h"

namespace morvane {
namespace {

TEST(Calendar, LunarDates) {
  const struct {
    int year, month, day;
    const wchar_t* text;
  } cases[] = {
      {2015, 2, 19, L"乙未羊年正月初一"},
      {2026, 12, 26, L"丙午马年十一月十八日"},
      {2014, 10, 24, L"甲午马年九月初一"},    // the leap month of that year
      {2033, 12, 22, L"癸丑牛年十一月初一"},  // a leap month, too
      {2027, 2, 6, L"丁未羊年正月初一"},
      {1901, 1, 1, L"庚子鼠年十一月十一日"},
      {1901, 2, 18, L"庚子鼠年十二月三十日"},
      {1901, 2, 19, L"辛丑牛年正月初一"},
      {2051, 2, 10, L"庚午马年十二月廿九日"},  // the last date
      {2051, 2, 11, L""},
      {1900, 12, 31, L""},
  };
  for (const auto& c : cases) EXPECT_EQ(FormatLunarDate(c.year, c.month, c.day), c.text) << c.year << "-" << c.month;
}

TEST(Calendar, WeeksBeginOnSunday) {
  EXPECT_EQ(GetFirstWeekNumber(2015, 1), 1);  // a Thursday
  EXPECT_EQ(GetFirstWeekNumber(2015, 3), 10);
  EXPECT_EQ(GetFirstWeekNumber(2017, 1), 1);  // a Sunday
  // 31 days after a Sunday (0) gives 1 + 31 / 7 = 5.
  EXPECT_EQ(GetFirstWeekNumber(2017, 2), 5);
}

}  // namespace
}  // namespace morvane
