#include "model/morvane/ninepatch/nine_patch_region.h"

#include <gtest/gtest.h>

#include "platform/picture/testing/pictures.h"

namespace morvane {
namespace {

TEST(NinePatchRegion, HasMarksAllAround) {
  const SharedPixels picture = MakePicture("rrr\nrgg\nrgg\n");
  const struct {
    CRect part;
    CSize size;
    const char* drawn;
  } cases[] = {
      {{1, 1, 3, 3}, {3, 3}, ".#.\n#g#\n.#.\n"},
      {{1, 1, 9, 9}, {5, 4}, ".###.\n#ggg#\n#ggg#\n.###.\n"},
      {{0, 0, 3, 3}, {5, 5}, ".###.\n#rrr#\n#rgg#\n#rgg#\n.###.\n"},
  };
  for (const auto& c : cases)
    EXPECT_EQ(BuildNinePatchImage(*picture, c.part, c.size)->words, MakePicture(c.drawn)->words);
  EXPECT_FALSE(BuildNinePatchImage(*picture, {0, 0, 3, 3}, {2, 9}));
  EXPECT_FALSE(BuildNinePatchImage(*picture, {3, 3, 9, 9}, {9, 9}));
}

}  // namespace
}  // namespace morvane
