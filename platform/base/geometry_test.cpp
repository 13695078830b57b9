/*
 * Checks joining, cutting and normalizing of rectangles, which edges belong to them, and the
 * unpacking of points.
 */
#include "platform/base/geometry.h"

#include <gtest/gtest.h>

namespace {

TEST(Rect, JoinsAndCuts) {
  const CRect a = {0, 0, 10, 10}, none;
  const struct {
    CRect b, both, common;
  } cases[] = {
      {{5, 5, 20, 20}, {0, 0, 20, 20}, {5, 5, 10, 10}},
      {{10, 0, 20, 10}, {0, 0, 20, 10}, none},  // side by side
      {{50, 50, 50, 90}, a, none},              // without area
  };
  for (const auto& c : cases) {
    EXPECT_EQ(a | c.b, c.both);
    // The order must not matter, even when one of the two is empty.
    EXPECT_EQ(c.b | a, c.both);
    EXPECT_EQ(a & c.b, c.common);
    CRect result;
    EXPECT_EQ(result.IntersectRect(&a, &c.b) != FALSE, c.common != none);
  }
  CRect self = a;
  // `self` is both operand and result, so its old edges must all be read before new ones are
  // stored.
  EXPECT_TRUE(self.UnionRect(self, CRect(-5, 2, 3, 12)));
  EXPECT_EQ(self, CRect(-5, 0, 10, 12));
}

TEST(Rect, LeavesOutItsRightAndBottomEdge) {
  const CRect rect = {10, 10, 20, 20};
  EXPECT_TRUE(rect.PtInRect({10, 19}));
  EXPECT_FALSE(rect.PtInRect({20, 15}));
  // The free function must agree with the member; `rect` converts to the pointer it takes.
  EXPECT_FALSE(PtInRect(rect, {15, 20}));
}

TEST(Rect, Normalizes) {
  CRect rect = {20, 5, 10, 1};
  rect.NormalizeRect();
  EXPECT_EQ(rect, CRect(10, 1, 20, 5));
}

TEST(Point, IsUnpackedWithItsSign) {
  EXPECT_EQ(CPoint(MAKELPARAM(-3, 700)), CPoint(-3, 700));
}

}  // namespace
