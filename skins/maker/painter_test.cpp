/*
 * Runs the painter on real files in a temporary folder. The fixture writes a palette and one
 * drawing; its tests add one-row tables, read them with the normal parser, and check either the
 * written file or that a Fault is thrown. A test without the fixture checks the reduction to 8
 * bits.
 */
#include "skins/maker/painter.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>
#include <fstream>

#include "skins/draw/fault.h"
#include "skins/draw/picture.h"

namespace {

// A folder with a palette, drawings and a table of one row.
class PainterTest : public testing::Test {
 protected:
  PainterTest() {
    Write("palette.txt", "card   #ffffff\nink    #000000\naccent #4060e0\n");
    // The disc takes its size from the row, so it fits any size in the table. Its fill lists one
    // colour for each state: accent, then ink.
    Write("disc.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">
      <circle cx="{width/2}" cy="{height/2}" r="{height/2}" fill="{accent ink}"/></svg>)");
  }

  void Write(const char* name, const std::string& text) { std::ofstream(folder_.filePath(name).toStdString()) << text; }

  // Each call overwrites the table, so a test can feed one painter several rows in turn. Columns
  // left out of the heading read as empty.
  Piece ReadRow(const std::string& row) {
    Write("pictures.txt", "numbers  size  kind  keep  ground  drawing\n" + row + "\n");
    return ReadPieces(folder_.filePath("pictures.txt")).at(0);
  }

  QTemporaryDir folder_;
};

TEST_F(PainterTest, FramedPictureIsTransparentOrOpaqueAndOnlyItsMarksAreBlack) {
  const draw::Palette palette(folder_.filePath("palette.txt"));
  PicturePainter painter(palette, {folder_.path()});
  // The frame leaves 20 of 22 pixels. With 9 kept at each edge, 9 and 10 grow, which are 10 and 11
  // with the frame counted.
  const Piece piece = ReadRow("7 8  22x22  F  9,9,9,9  card  disc");
  painter.Paint(piece);
  painter.Write(piece, folder_.path());

  const QImage picture(folder_.filePath("8.png"));  // the second state, which is black
  ASSERT_EQ(picture.size(), QSize(22, 22));
  EXPECT_TRUE(picture.hasAlphaChannel());
  std::string top, left;
  for (int i = 0; i < 22; ++i) {
    top += picture.pixel(i, 0) == 0xff000000 ? '#' : '.';
    left += picture.pixel(0, i) == 0xff000000 ? '#' : '.';
    for (int k = 0; k < 22; ++k) {
      // The soft rim of the disc must have been mixed with the card colour, or it would show
      // values between 0 and 255.
      const int alpha = qAlpha(picture.pixel(i, k));
      EXPECT_TRUE(alpha == 0 || alpha == 255) << i << "," << k;
    }
  }
  EXPECT_EQ(top, "..........##..........");
  EXPECT_EQ(left, "..........##..........");
}

TEST_F(PainterTest, StretchedPictureHasNoDetailAlongItsLongSide) {
  const draw::Palette palette(folder_.filePath("palette.txt"));
  PicturePainter painter(palette, {folder_.path()});
  EXPECT_THROW(painter.Paint(ReadRow("7  20x20  S  -  card  disc")), draw::Fault);
}

TEST_F(PainterTest, ABackgroundPictureNeedsTheSameSize) {
  const draw::Palette palette(folder_.filePath("palette.txt"));
  PicturePainter painter(palette, {folder_.path()});
  // The painter keeps picture 7, on which the next two rows stand. Picture 8 has its size; for 9
  // the drawing fits, but the ground is four rows too short.
  painter.Paint(ReadRow("7  20x20  O  -  card  disc"));
  painter.Paint(ReadRow("8  20x20  O  -  7     disc"));
  EXPECT_THROW(painter.Paint(ReadRow("9  20x24  O  -  7  disc")), draw::Fault);
}

// Noise hides the steps of a soft gradient, but an area of one colour stays so.
TEST(ToEightBits, KeepsFlatColoursFlat) {
  QImage canvas = draw::Canvas({40, 40});
  canvas.fill(QColor(76, 99, 217));
  const QImage flat = draw::ToEightBits(canvas);
  // These colours lie exactly on steps of 8 bits, so they must come back unchanged: 76, 99 and 217
  // are 4c, 63 and d9.
  for (int i = 0; i < 1600; ++i) ASSERT_EQ(flat.pixel(i % 40, i / 40), 0xff4c63d9);

  canvas.fill(QColor::fromRgba64(76 * 257 + 128, 0, 0));  // a colour between two steps
  const QImage between = draw::ToEightBits(canvas);
  int lower = 0;
  // Half a step above 76, about 800 of the 1600 pixels should stay at 76. The limits leave room
  // for the noise.
  for (int i = 0; i < 1600; ++i) lower += qRed(between.pixel(i % 40, i / 40)) == 76;
  EXPECT_GT(lower, 600);
  EXPECT_LT(lower, 1000);
}

}  // namespace
