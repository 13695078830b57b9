/*
 * Checks how marks become cuts, and how cuts become pieces, mostly with tables of cases. Frames
 * are written as strings and places as short texts, so that a failure is easy to read; the last
 * test compares rectangles of the picture and of the result directly.
 */
#include "platform/picture/bands.h"

#include <gtest/gtest.h>

#include <string>

namespace {

// The string includes the two corners of the frame, so 12 characters stand for a picture of 10
// pixels.
BandCuts Read(const std::string& frame) {
  return ReadBandMarks(int(frame.size()), [&](int i) { return frame[i] == '#'; });
}

TEST(Bands, CutsLieWhereRunsOfMarksBeginAndEnd) {
  const struct {
    const char* frame;
    BandCuts cuts;
  } cases[] = {
      {"............", {0, 10}},
      {"....###.....", {0, 3, 6, 10}},
      {".#..........", {0, 0, 1, 10}},
      {"..........#.", {0, 9, 10, 10}},
      {"..##...##...", {0, 1, 3, 6, 8, 10}},
      {"#..........#", {0, 10}},  // corners mean nothing
      {"############", {0, 0, 10, 10}},
  };
  for (const auto& c : cases) EXPECT_EQ(Read(c.frame), c.cuts) << c.frame;
}

// "x 0+3 3+33 36+4 y …": places and sizes of the columns, then of the rows.
std::string Places(const std::vector<BandPiece>& pieces) {
  std::string columns = "x", rows = " y";
  for (const auto& [from, to] : pieces) {
    // The pieces of the first row show all columns, and those of the first column all rows.
    if (to.top == pieces[0].to.top) columns += " " + std::to_string(to.left) + "+" + std::to_string(to.Width());
    if (to.left == pieces[0].to.left) rows += " " + std::to_string(to.top) + "+" + std::to_string(to.Height());
  }
  return columns + rows;
}

TEST(Bands, OnlyMarkedBandsGrow) {
  // In `two`, 2 + 4 + 2 pixels are fixed. A width of 13 leaves 5 for two bands of one pixel, and
  // each gets 1 * 5 / 2 = 2, which makes 12 in all.
  const BandCuts none{0, 10}, middle{0, 3, 6, 10}, start{0, 0, 3, 10}, two{0, 2, 3, 7, 8, 10};
  const struct {
    const char* what;
    BandCuts columns, rows;
    CRect place;
    const char* places;
  } cases[] = {
      {"no marks: scaled", none, none, {0, 0, 40, 40}, "x 0+40 y 0+40"},
      {"both ways", middle, middle, {0, 0, 40, 40}, "x 0+3 3+33 36+4 y 0+3 3+33 36+4"},
      {"elsewhere", middle, middle, {100, 200, 140, 240}, "x 100+3 103+33 136+4 y 200+3 203+33 236+4"},
      {"wider and lower", middle, middle, {0, 0, 40, 8}, "x 0+3 3+33 36+4 y 0+8"},
      {"narrower and higher", middle, middle, {0, 0, 8, 40}, "x 0+8 y 0+3 3+33 36+4"},
      {"smaller", middle, middle, {0, 0, 8, 8}, "x 0+8 y 0+8"},
      {"only columns marked: rows keep their size", middle, none, {0, 0, 40, 40}, "x 0+3 3+33 36+4 y 0+10"},
      {"an empty first band is left out", start, none, {0, 0, 40, 10}, "x 0+33 33+7 y 0+10"},
      {"rounded down, so one column stays free", two, none, {0, 0, 13, 10}, "x 0+2 2+2 4+4 8+2 10+2 y 0+10"},
  };
  for (const auto& c : cases) EXPECT_EQ(Places(StretchBands(c.columns, c.rows, c.place)), c.places) << c.what;
}

TEST(Bands, EveryPieceTakesItsOwnPartOfThePicture) {
  const auto pieces = StretchBands({0, 3, 6, 10}, {0, 2, 8, 10}, {0, 0, 40, 40});
  ASSERT_EQ(pieces.size(), 9u);
  // Pieces come row by row, so 5 is 1 * 3 + 2: the middle row, last column. Its new height is 6 *
  // (40 - 4) / 6 = 36.
  EXPECT_EQ(pieces[5].from, CRect(6, 2, 10, 8));
  EXPECT_EQ(pieces[5].to, CRect(36, 2, 40, 38));
}

}  // namespace
