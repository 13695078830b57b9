/*
 * Draws figures, lines and drag frames on a small canvas and compares the pixels with a picture in
 * text. Figures and lines go through `ExpectPixels`, which gives each drawing a transparent canvas
 * of its own, so that none can cover the traces of another. The drag frame starts on a painted
 * canvas instead, since what counts there is that the old pixels return.
 */
#include <gtest/gtest.h>

#include <functional>

#include "platform/gdi/objects.h"
#include "platform/gdi/testing/canvas.h"

namespace {
struct Drawing {
  const char* name;
  std::function<void(CDC&)> draw;
  const char* pixels;
};

template <size_t N>
void ExpectPixels(const Drawing (&drawings)[N]) {
  for (const Drawing& drawing : drawings) {
    Canvas canvas(8, 6);
    CDC dc;
    dc.Attach(canvas);
    drawing.draw(dc);
    // The canvas deletes its context itself, so `dc` has to let go of it first.
    dc.Detach();
    EXPECT_EQ(canvas.Text(), drawing.pixels) << drawing.name;
  }
}

const char nothing[] =
    "........\n"
    "........\n"
    "........\n"
    "........\n"
    "........\n"
    "........\n";

TEST(Shapes, CoverExactlyThesePixels) {
  // The right and bottom edges lie outside: this covers columns 1 to 5 and rows 1 to 4.
  const CRect rect(1, 1, 6, 5);
  CBrush black(RGB(0, 0, 0));
  const POINT corners[] = {{1, 3}, {4, 0}, {4, 5}};
  ExpectPixels({
      {"FillRect", [&](CDC& dc) { dc.FillRect(rect, &black); },
       "........\n"
       ".#####..\n"
       ".#####..\n"
       ".#####..\n"
       ".#####..\n"
       "........\n"},
      {"FrameRect", [&](CDC& dc) { dc.FrameRect(rect, &black); },
       "........\n"
       ".#####..\n"
       ".#...#..\n"
       ".#...#..\n"
       ".#####..\n"
       "........\n"},
      {"FrameRgn",
       [&](CDC& dc) {
         CRgn corner;
         // Columns 1 to 5 in rows 1 and 2, but only 3 to 5 in rows 3 and 4. Pixel 2, 2 belongs to
         // the frame because 2, 3 below it lies outside; 3, 2 meets the outside only diagonally
         // and stays clear.
         const POINT points[] = {{1, 1}, {6, 1}, {6, 5}, {3, 5}, {3, 3}, {1, 3}};
         corner.CreatePolygonRgn(points, 6, 1);
         dc.FrameRgn(&corner, &black, 1, 1);
       },
       "........\n"
       ".#####..\n"
       ".##..#..\n"
       "...#.#..\n"
       "...###..\n"
       "........\n"},
      {"Rectangle", [&](CDC& dc) { dc.Rectangle(rect); },
       "........\n"
       ".#####..\n"
       ".#ooo#..\n"
       ".#ooo#..\n"
       ".#####..\n"
       "........\n"},
      {"RoundRect", [&](CDC& dc) { dc.RoundRect(rect, CPoint(4, 4)); },
       "........\n"
       "..###...\n"
       ".#ooo#..\n"
       ".#ooo#..\n"
       "..###...\n"
       "........\n"},
      {"Polygon", [&](CDC& dc) { dc.Polygon(corners, 3); },
       "....#...\n"
       "...##...\n"
       "..#o#...\n"
       ".#oo#...\n"
       "..###...\n"
       "....#...\n"},
      {"a rectangle one pixel wide", [&](CDC& dc) { dc.Rectangle(2, 1, 3, 5); },
       "........\n"
       "..#.....\n"
       "..#.....\n"
       "..#.....\n"
       "..#.....\n"
       "........\n"},
      {"empty and turned rectangles",
       [&](CDC& dc) {
         // The first has no width, the second has its left and top beyond its right and bottom and
         // isn't turned round.
         for (const CRect& none : {CRect(2, 2, 2, 5), CRect(5, 5, 2, 2)}) {
           dc.FillRect(none, &black), dc.FrameRect(none, &black), dc.Rectangle(none);
           dc.RoundRect(none, CPoint(2, 2)), dc.FillSolidRect(none, 0);
         }
       },
       nothing},
  });
}

// The next line paints the pixel that the last one left out: the corner at 6, 1 is black, while
// the final end at 3, 4 stays clear. Only the broad pen covers both ends.
TEST(Lines, LeaveOutTheirLastPixel) {
  CPen dots(PS_DOT, 1, RGB(0, 0, 0)), broad(PS_SOLID, 2, RGB(0, 0, 0));
  ExpectPixels({
      {"three in a row", [&](CDC& dc) { dc.MoveTo(1, 1), dc.LineTo(6, 1), dc.LineTo(6, 4), dc.LineTo(3, 4); },
       "........\n"
       ".######.\n"
       "......#.\n"
       "......#.\n"
       "....###.\n"
       "........\n"},
      {"oblique", [&](CDC& dc) { dc.MoveTo(0, 0), dc.LineTo(8, 4); },
       "#.......\n"
       ".##.....\n"
       "...##...\n"
       ".....##.\n"
       ".......#\n"
       "........\n"},
      {"to itself", [&](CDC& dc) { dc.MoveTo(3, 3), dc.LineTo(3, 3); }, nothing},
      {"dotted, the gaps clear",
       [&](CDC& dc) { dc.SetBkMode(TRANSPARENT), dc.SelectObject(&dots), dc.MoveTo(0, 1), dc.LineTo(8, 1); },
       "........\n"
       "###...##\n"
       "........\n"
       "........\n"
       "........\n"
       "........\n"},
      {"dotted on a background", [&](CDC& dc) { dc.SelectObject(&dots), dc.MoveTo(0, 1), dc.LineTo(8, 1); },
       "........\n"
       "###ooo##\n"
       "........\n"
       "........\n"
       "........\n"
       "........\n"},
      {"broad, with both its ends", [&](CDC& dc) { dc.SelectObject(&broad), dc.MoveTo(3, 2), dc.LineTo(3, 4); },
       "........\n"
       "..##....\n"
       "..##....\n"
       "..##....\n"
       "..##....\n"
       "........\n"},
  });
}

TEST(Shapes, ADragFrameDrawnTwiceGivesBackEveryPixel) {
  Canvas canvas(
      "....oooo\n"
      "....oooo\n"
      "....####\n"
      "##oo####\n");
  const std::string before = canvas.Text();
  CDC dc;
  dc.Attach(canvas);
  const CRect first(0, 0, 7, 4), second(1, 1, 8, 4);
  // The second call takes the first frame and its thickness, to remove it while drawing the new
  // one. The third draws the second frame again, which cancels it.
  dc.DrawDragRect(first, CSize(2, 1), nullptr, CSize());
  EXPECT_NE(canvas.Text(), before);
  dc.DrawDragRect(second, CSize(1, 1), first, CSize(2, 1));
  EXPECT_NE(canvas.Text(), before);
  dc.DrawDragRect(second, CSize(1, 1), nullptr, CSize());
  EXPECT_EQ(canvas.Text(), before);
  dc.Detach();
}
}  // namespace
