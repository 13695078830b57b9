/*
 * Checks that writing a picture without pixels throws a Fault.
 */
#include "skins/draw/picture.h"

#include <gtest/gtest.h>

#include "skins/draw/fault.h"

TEST(WritePng, APictureThatCannotBeEncodedStopsTheBuild) {
  EXPECT_THROW(draw::WritePng(QImage(), "/dev/null"), draw::Fault);
}
