/*
 * Checks that sizes survive the conversion to hundredths of a millimetre and back, and that parts
 * counted from below come out as the right rows.
 */
#include "platform/picture/loaded_picture.h"

#include <gtest/gtest.h>

#include "platform/gdi/dc.h"
#include "platform/gdi/surface.h"
#include "platform/picture/testing/pictures.h"

namespace {

TEST(LoadedPicture, MeasuresInHundredthsOfAMillimetre) {
  for (int pixels = 1; pixels < 3000; ++pixels) {
    LoadedPicture picture;
    ASSERT_TRUE(picture.Load(MakePicture(pixels, 1, 0xFF000000u)));
    // Rounding must not lose a pixel: 1 pixel measures 26, and 26 * 96 / 2540 = 0.98 rounds back
    // to 1.
    ASSERT_EQ(MulDiv(picture.GetSize().cx, 96, 2540), pixels);
  }
  EXPECT_EQ(LoadedPicture().GetSize(), SIZE());
}

TEST(LoadedPicture, RendersPartsCountedFromBelow) {
  // Four rows of one colour each.
  const auto picture = MakePicture(1, 4, {0xFF000001, 0xFF000002, 0xFF000003, 0xFF000004}, false);
  LoadedPicture loaded;
  ASSERT_TRUE(loaded.Load(picture));
  // A row is 26 and the height 106. The second case starts at 80, which is 3 rows from below, and
  // ends at 28, which is 1, so it shows the two middle rows.
  const int row = 2540 / 96, height = loaded.GetSize().cy;
  const struct {
    int y, height;
    std::vector<uint32_t> expected;
  } cases[] = {
      {height, -height, picture->words},  // the whole picture
      {height - row, -2 * row, {0xFF000002, 0xFF000003}},
      {row, -row, {0xFF000004}},
      {0, height, {0, 0, 0, 0}},  // upside down is not drawn
  };
  for (const auto& c : cases) {
    const int rows = static_cast<int>(c.expected.size());
    // The surface has as many rows as are expected, so nothing is scaled and each row keeps its
    // exact colour.
    auto surface = std::make_shared<Surface>(1, rows);
    const HDC dc = CreateSurfaceDC(surface, {}, nullptr);
    loaded.Render(dc, {0, 0, 1, rows}, 0, c.y, loaded.GetSize().cx, c.height);
    DeleteDC(dc);
    EXPECT_EQ(std::vector<uint32_t>(surface->Row(0), surface->Row(0) + rows), c.expected) << c.y;
  }
}

}  // namespace
