/*
 * Checks which part of a rectangle a point hits, before and after its handles are placed.
 */
#include "controls/imageedit/images_rect.h"

#include <gtest/gtest.h>

using namespace controls;

TEST(ImagesRect, HandlesComeBeforeTheInside) {
  CImagesRect rect(10, 20, 50, 60);
  EXPECT_EQ(rect.HitTest({10, 20}), DIR_INSIDE) << "there are no handles yet";
  EXPECT_EQ(rect.HitTest({9, 20}), DIR_OUTSIDE);
  rect.Update();
  // The handle at (10, 20) covers 8 to 11 across and 18 to 21 down, as PtInRect leaves out the
  // right and bottom edges.
  const struct {
    CPoint point;
    RECT_DIR direction;
  } cases[] = {
      {{8, 18}, DIR_LEFT_TOP},      {{11, 21}, DIR_LEFT_TOP},   {{12, 22}, DIR_INSIDE},    {{7, 20}, DIR_OUTSIDE},
      {{10, 40}, DIR_LEFT},         {{9, 60}, DIR_LEFT_BOTTOM}, {{50, 20}, DIR_RIGHT_TOP}, {{50, 40}, DIR_RIGHT},
      {{51, 61}, DIR_RIGHT_BOTTOM}, {{30, 19}, DIR_TOP},        {{30, 61}, DIR_BOTTOM},
  };
  for (const auto& c : cases) EXPECT_EQ(rect.HitTest(c.point), c.direction) << c.point.x << ", " << c.point.y;
}
