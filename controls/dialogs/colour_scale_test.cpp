/*
 * Converts six colours to bytes of hue, saturation and luminosity and compares them with a table,
 * then converts the table's own values back, so that an error in one direction cannot hide one in
 * the other.
 */
#include "controls/dialogs/colour_scale.h"

#include <gtest/gtest.h>

using namespace controls;

TEST(ColourScale, ThereAndBack) {
  const struct {
    COLORREF colour;
    int hue, saturation, luminosity;
    COLORREF back;
  } cases[] = {
      {RGB(255, 255, 255), 0, 0, 240, RGB(255, 255, 255)},   {RGB(0, 0, 0), 0, 0, 0, RGB(0, 0, 0)},
      {RGB(255, 0, 0), 0, 240, 120, RGB(255, 0, 0)},         {RGB(0, 0, 255), 160, 240, 120, RGB(0, 0, 255)},
      {RGB(255, 0, 1), 239, 240, 120, RGB(255, 0, 6)},  // hue 240 would be red, like 0
      {RGB(242, 160, 138), 8, 192, 179, RGB(242, 160, 138)},
  };
  for (const auto& c : cases) {
    BYTE hue, saturation, luminosity;
    RGBtoHSLBytes(c.colour, &hue, &saturation, &luminosity);
    EXPECT_EQ(hue, c.hue) << c.colour;
    EXPECT_EQ(saturation, c.saturation) << c.colour;
    EXPECT_EQ(luminosity, c.luminosity) << c.colour;
    // The way back starts from whole numbers and rounds down, so a channel may miss the table by
    // 1.
    const COLORREF back = HSLtoRGB(c.hue, c.saturation, c.luminosity);
    EXPECT_NEAR(GetRValue(back), GetRValue(c.back), 1);
    EXPECT_NEAR(GetGValue(back), GetGValue(c.back), 1);
    EXPECT_NEAR(GetBValue(back), GetBValue(c.back), 1);
  }
  EXPECT_EQ(HSLtoRGB(239, 240, 120), RGB(255, 0, 6)) << "cut, not rounded";
}
