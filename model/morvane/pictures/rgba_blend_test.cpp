#include "model/morvane/pictures/rgba_blend.h"

#include <gtest/gtest.h>

#include "platform/picture/testing/pictures.h"

namespace morvane {
namespace {

TEST(RgbaBlend, APartIsFittedIntoItsPlace) {
  const SharedPixels picture = MakePicture(8, 4, 0xFF000000);
  const struct {
    CRect place, part, ink;
  } cases[] = {
      {{0, 0, 4, 4}, {0, 0, 8, 4}, {0, 1, 4, 3}},  // reduced, in the middle
      {{0, 0, 9, 9}, {0, 0, 4, 4}, {0, 0, 9, 9}},  // enlarged
      {{1, 1, 3, 5}, {6, 0, 99, 99}, {1, 1, 3, 5}}, {{0, 0, 9, 9}, {8, 0, 9, 4}, {}}, {{0, 0, 9, 0}, {0, 0, 8, 4}, {}},
  };
  for (const auto& c : cases) {
    const Canvas canvas(9, 9);
    DrawRgbaImageFit(canvas, c.place, *picture, c.part);
    EXPECT_EQ(canvas.Ink(), c.ink);
  }
}

}  // namespace
}  // namespace morvane
