/*
 * Checks the percentage and the speed text against tables of worked values.
 */
#include "updater/progress.h"

#include <gtest/gtest.h>

using namespace pellor;

namespace {

// Percentages are rounded down, 2 of 3 to 66, and counts beyond 32 bits keep their value.
TEST(UpdateProgress, CountsLargePackagesToo) {
  const struct {
    ULONGLONG total, done;
    int percent;
  } cases[] = {{0, 10, 0}, {3, 2, 66}, {50'000'000, 49'000'000, 98}, {6'000'000'000, 3'000'000'000, 50}, {7, 7, 100}};
  for (const auto& c : cases) EXPECT_EQ(ProgressRecord({c.total, c.done, L""}).GetPercent(), c.percent) << c.done;
}

// The sample skipped at 6300 leaves no trace: at 7300, 2'048'000 bytes since 5300 took 2000 ms,
// which is 1'024'000 bytes a second or 1000.00kb/s.
TEST(UpdateProgress, HasTheSpeedOfTheLastSecond) {
  DownloadSpeed speed(5000);
  const struct {
    ULONGLONG done, now;
    const wchar_t* text;
  } cases[] = {
      {300, 5300, L"1000b/s"},           {9000, 6300, L"1000b/s"},  // at most one update in a second
      {2'048'300, 7300, L"1000.00kb/s"}, {2'048'300, 9300, L"0b/s"}, {6'002'048'300, 11300, L"2929687.50kb/s"},
  };
  for (const auto& c : cases) EXPECT_EQ(speed.Sample(c.done, c.now), c.text) << c.now;
  EXPECT_EQ(DownloadSpeed(20000).Sample(500, 20500), L"1000b/s");  // the next package
}

}  // namespace
