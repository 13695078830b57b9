/*
 * Checks Scale through its results alone: averages when shrinking, even colours at many sizes, no
 * bleeding from outside the part or from transparent pixels, and rising steps when enlarging. The
 * sizes are chosen so that both the averaging and the cubic passes run.
 */
#include "platform/picture/scale.h"

#include <gtest/gtest.h>

#include "platform/picture/testing/pictures.h"

namespace {

constexpr uint32_t kBlack = 0xFF000000, kWhite = 0xFFFFFFFF, kRed = 0xFFFF0000;

TEST(Scale, AveragesWhatItCovers) {
  Pixels checker{300, 300, 32, true};
  // The side is even, so i has the parity of its column; adding the row gives a checkerboard.
  for (int i = 0; i < 300 * 300; ++i) checker.words.push_back((i + i / 300) % 2 ? kWhite : kBlack);
  const Pixels small = Scale(checker, {0, 0, 300, 300}, {100, 100});
  for (const uint32_t word : small.words) {
    ASSERT_EQ(word >> 24, 0xFFu);
    // A block of 3 x 3 has four or five white pixels, so its mean is about 113 or 142. A single
    // pixel picked from it would be 0 or 255 and fail.
    ASSERT_NEAR(word & 0xFF, 127, 28);
  }
}

TEST(Scale, KeepsEvenColours) {
  // Red with alpha is opaque and needs one averaging; the last two are not, and go through the
  // conversion.
  const struct {
    uint32_t word;
    bool alpha;
  } colours[] = {{kRed, false}, {kRed, true}, {0x80C86432, true}, {0, true}};
  const CSize sizes[] = {{3, 3}, {40, 40}, {3, 40}, {40, 3}, {10, 10}, {1, 1}, {11, 9}, {7, 6}};
  for (const auto& c : colours) {
    const SharedPixels picture = MakePicture(10, 10, c.word, c.alpha);
    for (const CSize size : sizes) {
      const Pixels scaled = Scale(*picture, {0, 0, 10, 10}, size);
      ASSERT_EQ(scaled.words.size(), static_cast<size_t>(size.cx * size.cy));
      for (const uint32_t word : scaled.words) {
        // Checked apart from the tolerance below, which would let an opaque pixel slip to 0xFE.
        ASSERT_EQ(word >> 24 == 0xFF, c.word >> 24 == 0xFF) << size.cx << " x " << size.cy;
        for (int shift = 0; shift < 32; shift += 8) {
          ASSERT_NEAR(word >> shift & 0xFF, c.word >> shift & 0xFF, 1) << size.cx << " x " << size.cy;
        }
      }
    }
  }
}

TEST(Scale, TakesNoColourFromOutside) {
  SharedPixels picture = MakePicture(9, 9, kRed);
  Pixels framed = *picture;
  for (int i = 0; i < 9; ++i) framed.Row(0)[i] = framed.Row(8)[i] = framed.Row(i)[0] = framed.Row(i)[8] = kWhite;
  for (const CSize size : {CSize{3, 3}, CSize{50, 50}, CSize{3, 50}}) {
    // The part ends right at the white frame, and cubic taps reach past the edge unless they are
    // clamped to it.
    for (const uint32_t word : Scale(framed, {1, 1, 8, 8}, size).words) ASSERT_EQ(word, kRed);
  }
}

// A transparent pixel may make its neighbours fainter, but must not change their colour.
TEST(Scale, KeepsEdgesOfIconsClean) {
  const SharedPixels picture = MakePicture(2, 1, {kRed, 0x00FFFFFF});
  for (const CSize size : {CSize{1, 1}, CSize{9, 1}}) {
    for (const uint32_t word : Scale(*picture, {0, 0, 2, 1}, size).words) {
      EXPECT_TRUE(word >> 24 == 0 || (word & 0xFFFFFF) == (kRed & 0xFFFFFF)) << std::hex << word;
    }
  }
}

TEST(Scale, StepsInOrderWhenItEnlarges) {
  const SharedPixels picture = MakePicture(2, 2, {kBlack, kWhite, kBlack, kWhite});
  const Pixels large = Scale(*picture, {0, 0, 2, 2}, {8, 4});
  for (int y = 0; y < 4; ++y) {
    // All the pixels are opaque greys, so a larger word is a brighter one.
    for (int x = 1; x < 8; ++x) EXPECT_GE(large.Row(y)[x], large.Row(y)[x - 1]);
    // The cubic sum here is about -19, so black comes out exact thanks to the clamp in Store.
    EXPECT_EQ(large.Row(y)[0], kBlack);
    EXPECT_EQ(large.Row(y)[7], kWhite);
  }
  EXPECT_EQ(Scale(*picture, {0, 0, 2, 2}, {4, 1}, false).words,
            (std::vector<uint32_t>{kBlack, kBlack, kWhite, kWhite}));
}

}  // namespace
