/*
 * Turns a picture of three by two pixels and checks the new width and the place of each pixel.
 */
#include "model/morvane/emulator/phone_picture.h"

#include <gtest/gtest.h>

namespace morvane {

TEST(PhonePicture, TurnsWhatLiesOnItsSide) {
  CImage picture;
  // Width 3 and height 2 differ, and each pixel has its own value, so a mirrored or wrongly turned
  // result would be noticed.
  picture.Load(std::make_shared<Pixels>(Pixels{3,
                                               2,
                                               24,
                                               false,
                                               false,
                                               {0xFF000001, 0xFF000002, 0xFF000003,  //
                                                0xFF000004, 0xFF000005, 0xFF000006}}));
  const SharedPixels turned = TurnClockwise(picture).GetPixels();
  EXPECT_EQ(turned->width, 2);
  // The lower row, 4 5 6, is now the left column, read downwards.
  EXPECT_EQ(turned->words, (std::vector<uint32_t>{0xFF000004, 0xFF000001,  //
                                                  0xFF000005, 0xFF000002,  //
                                                  0xFF000006, 0xFF000003}));
}

}  // namespace morvane
