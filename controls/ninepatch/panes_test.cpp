/*
 * Drives the two panes of the nine-patch editor in real child windows and checks the frame, the
 * drawn pixels and the layout of the previews. The fixture links the panes both ways: the canvas
 * tells the preview about changes, and the preview reads the stretching area back from the canvas.
 * A test calls Open to load one picture into both, then moves the frame with Nudge or with
 * simulated mouse input, and compares GetElongateRect in pixels of the picture.
 */
#include "controls/ninepatch/png_edit_static.h"
#include "controls/ninepatch/preview_static.h"
#include "controls/testing/host.h"
#include "controls/testing/skin.h"
#include "controls/testing/test_user.h"
#include "platform/picture/testing/pictures.h"

#include <gtest/gtest.h>

using namespace controls;

namespace {

// Both panes have a drawing area of 400 x 300.
struct PanesTest : testing::Test {
  PanesTest() {
    canvas.Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, CRect(0, 0, 417, 317), &host);
    preview.Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, CRect(0, 320, 417, 637), &host);
    canvas.CreateScrollBar();
    preview.CreateScrollBar();
    canvas.GetPreStaticItem(&preview);
    preview.SetPreview(&canvas);
  }
  // The order matters: SetPicture switches the frame off, and the thirds are computed from the
  // zoom that is set at that moment, so the frame is switched on last.
  void Open(int width, int height, int zoom) {
    const SharedPixels picture = MakePicture(width, height, 0xFFC81E1E);
    canvas.SetPicture(picture);
    preview.SetPicture(picture, CRect(0, 0, width, height));
    canvas.SetMultChange(zoom);
    canvas.IsElongateAvailabe(true);
    // Repeats the centring of the canvas with its margin of 20. A picture of 30 pixels at zoom 8
    // is 240 wide and begins at (400 - 240) / 2 = 80.
    corner = CPoint(std::max((400 - width * zoom) / 2, 20), std::max((300 - height * zoom) / 2, 20));
  }
  // `from`, `to`: in pixels of the screen, from the corner of the picture.
  void Drag(CPoint from, CPoint to, UINT key = 0) {
    bool done = false;
    user.Then([&] {
      MoveMouse(canvas, corner + from);
      PressMouse();
      MoveMouse(canvas, corner + to);
      // The key has to come while the button is still down, or the drag would already be finished.
      if (key) PressKey(key);
      ReleaseMouse();
      done = true;
    });
    // The queued steps refer to local variables, so Drag must not return before they have run.
    PumpUntil([&] { return done; });
    PumpMessages();
  }

  TestSkin skin;
  TestHost host{{600, 640}};
  CPNGEditStatic canvas;
  CPreviewStatic preview;
  TestUser user;
  CPoint corner;
};

}  // namespace

TEST_F(PanesTest, TheMiddleThirdGrowsAndSmallStepsAddUp) {
  Open(10, 10, 7);
  EXPECT_EQ(canvas.GetElongateRect(), CRect(3, 3, 6, 6));
  // The frame begins at 23 pixels, with 4 pixels of the screen for each of the picture.
  for (int i = 0; i < 5; ++i) canvas.Nudge(VK_RIGHT, false);
  // The frame went from 23..46 to 28..51 on the screen, and at zoom 7 that is 4..7 in the picture.
  EXPECT_EQ(canvas.GetElongateRect(), CRect(4, 3, 7, 6));
  for (int i = 0; i < 7; ++i) canvas.Nudge(VK_DOWN, true);
  EXPECT_EQ(canvas.GetElongateRect(), CRect(4, 3, 7, 7));
  canvas.IsElongateAvailabe(false);
  EXPECT_EQ(canvas.GetElongateRect(), CRect(0, 0, 10, 10));
}

TEST_F(PanesTest, KeysStopAtTheEdgesAndAtOnePixel) {
  Open(30, 20, 2);
  const struct {
    UINT key;
    bool resize;
    CRect area;
  } cases[] = {
      {VK_LEFT, false, {0, 6, 10, 13}}, {VK_RIGHT, true, {0, 6, 30, 13}}, {VK_LEFT, true, {0, 6, 1, 13}},
      {VK_DOWN, false, {0, 13, 1, 20}}, {VK_UP, true, {0, 13, 1, 14}},    {VK_RIGHT, false, {29, 13, 30, 14}},
      {VK_UP, false, {29, 0, 30, 1}},   {VK_DOWN, true, {29, 0, 30, 20}},
  };
  // The cases build on one another: each starts from the frame that the previous one left. A
  // hundred steps are more than the 60 x 40 screen pixels of the picture, so each case runs into
  // its limit.
  for (const auto& c : cases) {
    for (int i = 0; i < 100; ++i) canvas.Nudge(c.key, c.resize);
    EXPECT_EQ(canvas.GetElongateRect(), c.area) << c.key << c.resize;
  }
}

TEST_F(PanesTest, DraggedEdgesEndAtThePicture) {
  const struct {
    CPoint from, to;  // the frame is from 80,80 to 160,160
    CRect area;
  } cases[] = {
      {{80, 120}, {-300, 120}, {0, 10, 20, 20}},  {{159, 120}, {600, 120}, {10, 10, 30, 20}},
      {{120, 80}, {120, -300}, {10, 0, 20, 20}},  {{120, 159}, {120, 600}, {10, 10, 20, 30}},
      {{80, 80}, {-300, -300}, {0, 0, 20, 20}},   {{159, 159}, {600, 600}, {10, 10, 30, 30}},
      {{120, 120}, {900, 900}, {20, 20, 30, 30}}, {{120, 120}, {-900, -900}, {0, 0, 10, 10}},
      {{159, 120}, {-300, 120}, {0, 10, 10, 20}},  // dragged across the opposite edge
  };
  // Opens the picture anew for each case, so that each drag starts from the middle third.
  for (const auto& c : cases) {
    Open(30, 30, 8);
    Drag(c.from, c.to);
    EXPECT_EQ(canvas.GetElongateRect(), c.area) << c.to.x << " " << c.to.y;
  }
}

TEST_F(PanesTest, AFrameOfAFewScreenPixelsIsOnePixel) {
  Open(30, 30, 8);
  // Leaves a frame about six screen pixels wide. Both edges fall into pixel 10 at zoom 8, and the
  // far edge is then raised to 11.
  Drag({159, 159}, {85, 85});
  const CRect area = canvas.GetElongateRect();
  EXPECT_EQ(area.Size(), CSize(1, 1));
  Open(1, 1, 8);
  EXPECT_EQ(canvas.GetElongateRect(), CRect(0, 0, 1, 1));
}

TEST_F(PanesTest, EscapePutsTheFrameBack) {
  Open(30, 30, 8);
  const CRect before = canvas.GetElongateRect();
  Drag({120, 120}, {160, 130}, VK_ESCAPE);
  EXPECT_EQ(canvas.GetElongateRect(), before);
}

TEST_F(PanesTest, EachPixelIsASharpBlockAlsoWhenScrolled) {
  auto picture = std::make_shared<Pixels>(Pixels{200, 200, 32, true});
  // Even columns are blue and odd ones red, so a blurred or shifted block shows as a wrong colour.
  // No frame is switched on, so no shading changes the colours.
  for (int i = 0; i < 200 * 200; ++i) picture->words.push_back(i % 200 % 2 ? 0xFFFF0000 : 0xFF0000FF);
  canvas.SetPicture(picture);
  canvas.SetMultChange(8);
  const auto column = [&](int x) { return LookAt(canvas, x, 150); };
  PumpMessages();
  EXPECT_EQ(column(20), RGB(0, 0, 255));
  EXPECT_EQ(column(27), RGB(0, 0, 255));
  EXPECT_EQ(column(28), RGB(255, 0, 0));
  MoveMouse(canvas, {417 - 17 - 8, 317 - 8});  // the arrow of the horizontal bar
  PressMouse();
  ReleaseMouse();
  PumpMessages();
  // The distance of the scrolling step is not assumed. The first change of colour is searched for,
  // and blocks of 8 are counted from there.
  int edge = 1;
  while (column(edge) == column(edge - 1)) ++edge;
  for (int x = edge; x < edge + 80; ++x)
    EXPECT_EQ(column(x), (x - edge) / 8 % 2 ? column(edge + 8) : column(edge)) << x;
}

TEST_F(PanesTest, ThreeViewsGrowDownAcrossAndBoth) {
  Open(30, 20, 1);
  // At double size the first view is 40 high, so the second starts at 24 + 40 + 48 = 112 and the
  // third at 112 + 20 + 48 = 180.
  const auto views = preview.GetViews();
  EXPECT_EQ(views[0].place, CRect(CPoint(185, 24), CSize(30, 40)));
  EXPECT_EQ(views[1].place, CRect(CPoint(170, 112), CSize(60, 20)));
  EXPECT_EQ(views[2].place, CRect(CPoint(170, 180), CSize(60, 40)));
}
