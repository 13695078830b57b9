/*
 * Checks the steps of ZVScrollInfo, their stop at the limit, and content that cannot scroll.
 */
#include "controls/ninepatch/scroll_bars.h"

#include <gtest/gtest.h>

using namespace controls;

TEST(ZVScrollInfo, StepsGoByTheLengthAndEndAtTheLimit) {
  // A line is 750 · 250 / 1000 = 187 pixels, so the fifth step is cut from 935 to 750.
  ZVScrollInfo info{1000, 250, 0, 5};
  for (const int position : {187, 374, 561, 748, 750}) {
    EXPECT_TRUE(info.LineDown());
    EXPECT_EQ(info.m_nPos, position);
  }
  EXPECT_FALSE(info.LineDown());
  EXPECT_TRUE(info.PageUp());
  EXPECT_EQ(info.m_nPos, 500);

  ZVScrollInfo asMade, empty{0, 0, 0, 5};
  EXPECT_EQ(asMade.LineHeight(), -200);
  EXPECT_EQ(empty.LineHeight(), 0);
  for (ZVScrollInfo* fits : {&asMade, &empty})
    EXPECT_FALSE(fits->LineUp() || fits->LineDown() || fits->PageUp() || fits->PageDown());
}
