/*
 * Checks what a device context lets through to its surface: clips, limits, shifted coordinates and
 * the notification of changes, and also how regions combine. Most tests fill far more than the
 * surface holds and then look at which pixels changed. A Canvas shows its pixels as text, while
 * tests that need an origin or a limit of their own create a Surface and read its rows or its
 * notifications.
 */
#include <gtest/gtest.h>

#include "platform/gdi/objects.h"
#include "platform/gdi/shape.h"
#include "platform/gdi/testing/canvas.h"

namespace {
// Larger than the surfaces here on each side, so only the clip or the surface's edge can stop a
// fill.
const CRect everything(-100, -100, 100, 100);

TEST(Context, NothingOutsideTheClipChanges) {
  const struct {
    const char* name;
    void (*clip)(CDC& dc);
    const char* pixels;
  } cases[] = {
      {"none", [](CDC&) {}, "#####\n#####\n#####\n"},
      {"a region",
       [](CDC& dc) {
         CRgn region;
         // The right and bottom edges are left out: columns 1 and 2 change, and the rows end with
         // the surface, not at 9.
         region.CreateRectRgn(1, 1, 3, 9);
         dc.SelectClipRgn(&region);
       },
       ".....\n.##..\n.##..\n"},
      {"less a part", [](CDC& dc) { dc.ExcludeClipRect(CRect(1, 1, 3, 2)); }, "#####\n#..##\n#####\n"},
      {"two rectangles",
       [](CDC& dc) { dc.IntersectClipRect(CRect(0, 0, 3, 3)), dc.IntersectClipRect(CRect(2, 1, 9, 9)); },
       ".....\n..#..\n..#..\n"},
      {"moved", [](CDC& dc) { dc.SetViewportOrg(2, 1), dc.IntersectClipRect(CRect(0, 0, 2, 1)); },
       ".....\n..##.\n.....\n"},
      {"taken away", [](CDC& dc) { dc.IntersectClipRect(CRect(0, 0, 1, 1)), dc.SelectClipRgn(nullptr); },
       "#####\n#####\n#####\n"},
      {"restored", [](CDC& dc) { dc.SaveDC(), dc.IntersectClipRect(CRect()), dc.RestoreDC(-1); },
       "#####\n#####\n#####\n"},
  };
  for (const auto& c : cases) {
    const Canvas canvas(5, 3);
    CDC dc;
    dc.Attach(canvas);
    c.clip(dc);
    dc.FillSolidRect(everything, RGB(0, 0, 0));
    // Takes the canvas's context out again, as the CDC would otherwise delete it at the end of its
    // scope, as in MFC.
    dc.Detach();
    EXPECT_EQ(canvas.Text(), c.pixels) << c.name;
  }
}

// A context for a part of a larger window: it has its own point 0, 0, and a limit that no clip of the caller can
// extend.
TEST(Context, KeepsToItsPartOfTheSurface) {
  auto surface = std::make_shared<Surface>(6, 4);
  CRgn part;
  // Columns 2 to 4 and rows 1 to 2: three by two pixels, whose first corner is also the origin of
  // the context.
  part.CreateRectRgn(2, 1, 5, 3);
  CDC dc;
  dc.Attach(CreateSurfaceDC(surface, {2, 1}, part));

  CRect box;
  dc.GetClipBox(box);
  EXPECT_EQ(box, CRect(0, 0, 3, 2));
  CRgn all;
  all.CreateRectRgnIndirect(everything);
  dc.SelectClipRgn(&all);
  dc.FillSolidRect(everything, RGB(0, 0, 0));
  // The context's own 0, 0 is filled; the pixels above it, to its left and just right of the part
  // keep their 0.
  EXPECT_EQ(surface->Row(1)[2], 0xFF000000);
  EXPECT_EQ(surface->Row(0)[2], 0u);
  EXPECT_EQ(surface->Row(1)[1], 0u);
  EXPECT_EQ(surface->Row(2)[5], 0u);
}

// Windows paint without flicker through a memory context, which gets the coordinates of the part that it replaces.
TEST(Context, AWindowOriginMovesWhatIsDrawn) {
  const Canvas target(6, 4);
  CDC screen, memory;
  screen.Attach(target);
  memory.CreateCompatibleDC(&screen);
  CBitmap bitmap;
  bitmap.CreateCompatibleBitmap(&screen, 3, 2);
  CBitmap* before = memory.SelectObject(&bitmap);
  // The caller's 2, 1 is now the bitmap's 0, 0, so both contexts use the same numbers for the same
  // place.
  memory.SetWindowOrg(2, 1);
  // Fills only the middle column of the bitmap, cut off at its lower edge. The others were never
  // drawn, yet come out black in the end, because SRCCOPY makes even clear pixels opaque.
  memory.FillSolidRect(3, 1, 1, 5, RGB(0, 0, 0));
  memory.SetPixel(2, 1, RGB(255, 255, 255));
  screen.BitBlt(2, 1, 3, 2, &memory, 2, 1, SRCCOPY);
  // Puts the first bitmap back, so that `bitmap` is no longer selected when it is destroyed.
  memory.SelectObject(before);
  screen.Detach();
  EXPECT_EQ(target.Text(),
            "......\n"
            "..o##.\n"
            "..###.\n"
            "......\n");
}

TEST(Context, DrawingTellsTheSurfaceWhere) {
  struct Watched : Surface {
    using Surface::Surface;
    // Keeps only the latest area, so each check must follow directly after its drawing.
    void OnChanged(const RECT& area) override { touched = area; }
    CRect touched;
  };
  auto surface = std::make_shared<Watched>(50, 50);
  CDC dc;
  dc.Attach(CreateSurfaceDC(surface, {10, 10}, nullptr));
  CBrush brush(RGB(1, 2, 3));
  dc.FillRect(CRect(5, 5, 8, 100), &brush);
  // Moved by the origin, the rectangle is 15, 15, 18, 110, and the surface ends at 50.
  EXPECT_EQ(surface->touched, CRect(15, 15, 18, 50));
  dc.MoveTo(0, 0);
  dc.LineTo(4, 0);
  // Asks only that the four pixels of the line lie within the reported area, which may be larger.
  EXPECT_TRUE((surface->touched & CRect(10, 10, 14, 11)) == CRect(10, 10, 14, 11));
}

TEST(Regions, CombineAndLeaveOutTheirEdge) {
  CRgn a, b, result, rounded;
  a.CreateRectRgn(0, 0, 4, 4);
  b.CreateRectRgn(2, 2, 6, 6);
  const struct {
    int mode, kind;
    bool inA, inBoth, inB;
  } cases[] = {
      {RGN_AND, SIMPLEREGION, false, true, false}, {RGN_OR, COMPLEXREGION, true, true, true},
      {RGN_XOR, COMPLEXREGION, true, false, true}, {RGN_DIFF, COMPLEXREGION, true, false, false},
      {RGN_COPY, SIMPLEREGION, true, true, false},
  };
  // The squares overlap from 2, 2 to 4, 4. So 0, 0 lies only in `a`, 3, 3 in both and 5, 5 only in
  // `b`. RGN_DIFF leaves an L of `a`, which takes more than one rectangle.
  for (const auto& c : cases) {
    EXPECT_EQ(result.CombineRgn(&a, &b, c.mode), c.kind) << c.mode;
    EXPECT_EQ(gdi::GetRegionShape(result).Contains({0, 0}), c.inA) << c.mode;
    EXPECT_EQ(gdi::GetRegionShape(result).Contains({3, 3}), c.inBoth) << c.mode;
    EXPECT_EQ(gdi::GetRegionShape(result).Contains({5, 5}), c.inB) << c.mode;
  }
  rounded.CreateRoundRectRgn(0, 0, 20, 10, 6, 6);
  const gdi::Shape shape = gdi::GetRegionShape(rounded);
  // One pixel less than the given 20 by 10 on the right and at the bottom. The rounding cuts off
  // the corner 0, 0, but 0, 4 lies below the curve on the straight left edge.
  EXPECT_EQ(shape.Box(), CRect(0, 0, 19, 9));
  EXPECT_FALSE(shape.Contains({0, 0}));
  EXPECT_TRUE(shape.Contains({0, 4}));
}
}  // namespace
