/*
 * Drives a real canvas and preview inside a host window with simulated mouse and keys, and reads
 * the pixels of the result. Most pictures encode each pixel's position in its colour, so a result
 * pixel tells which part of the picture the crop took. Load sets the required size, loads and
 * makes the first result; a test then drags, scrolls, zooms or turns, and compares positions,
 * pixels or the number of messages that reached the host.
 */
#include "controls/imageedit/images_static.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "controls/base/messages.h"
#include "controls/testing/host.h"
#include "controls/testing/test_user.h"
#include "platform/gdi/tools.h"
#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"

using namespace controls;

namespace {

// A picture whose pixels contain their coordinates.
SharedPixels Map(int width, int height) {
  // Twelve bits for each coordinate, so no side may exceed 4096. The pixel at (271, 221) becomes
  // 0xFF10F0DD.
  std::vector<uint32_t> words;
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      words.push_back(0xFF000000u | static_cast<uint32_t>(x) << 12 | static_cast<uint32_t>(y));
  return MakePicture(width, height, std::move(words), false);
}

// Exact only for pixels that were copied unscaled, since scaling mixes neighbouring colours.
CPoint PlaceOf(uint32_t word) {
  return {static_cast<int>(word >> 12 & 0xFFF), static_cast<int>(word & 0xFFF)};
}

struct Owner : CanvasOwner {
  int background = 0, alpha = 255;
  COLORREF GetBackGroundColor() const override { return RGB(10, 20, 30); }
  int GetAlphaValue() const override { return alpha; }
  int GetBkColorCheckedStatus() const override { return background; }
  void GetZoomRange(float* min, float* max) const override { *min = 0.1f, *max = 4; }
};

// The display area has 643 x 543 pixels.
struct CanvasTest : testing::Test {
  CanvasTest() {
    // Without SS_NOTIFY a static control lets the mouse through to its parent.
    canvas.Create(L"", WS_CHILD | WS_VISIBLE | SS_NOTIFY, CRect(0, 0, 660, 560), &host);
    preview.Create(L"", WS_CHILD | WS_VISIBLE, CRect(660, 0, 700, 100), &host);
    canvas.SetPreview(&preview);
  }

  // The required size comes before the picture, as loading derives the zoom from it. The notices
  // of the first result are dropped, so counts begin at zero.
  void Load(const SharedPixels& picture, CSize required) {
    const CString path = folder / L"picture.png";
    WritePicture(path, picture, PictureKind::kPng);
    canvas.InitTrackRect(required.cx, required.cy);
    ASSERT_TRUE(canvas.Load(path));
    canvas.UpdatePreview();
    host.notices.clear();
  }

  // Runs `work`, which sends mouse and keys, from a message handler: the canvas has its own message loop while the
  // frame is dragged.
  void Do(const std::function<void()>& work) {
    bool done = false;
    user.Then([&] { work(), done = true; });
    PumpUntil([&] { return done; });
    PumpMessages();
  }
  // The key is pressed while the button is still down, so that Esc reaches the tracker's loop.
  void Drag(CPoint from, CPoint to, UINT key = 0) {
    Do([=, this] {
      MoveMouse(canvas, from);
      PressMouse();
      MoveMouse(canvas, to);
      if (key) PressKey(key);
      ReleaseMouse();
    });
  }

  const Pixels& Result() const { return *preview.GetBmp()->GetPixels(); }
  uint32_t ResultAt(int x, int y) const { return Result().Row(y)[x]; }
  CPoint FirstPlace() const { return PlaceOf(ResultAt(0, 0)); }
  int Count(UINT message) const {
    return static_cast<int>(std::count_if(host.notices.begin(), host.notices.end(),
                                          [=](const TestHost::Notice& notice) { return notice.message == message; }));
  }
  int Redraws() const { return Count(WM_IMAGE_EDIT_REDRAW); }

  // The order matters: the canvas refers to the owner, and the windows are destroyed before their
  // host.
  TestFolder folder;
  TestUser user;
  TestHost host{{700, 600}};
  Owner owner;
  CImagesStatic canvas{owner};
  CImagesPreviewStatic preview;
};

}  // namespace

// The frame begins at (643 - 101) / 2 = 271 and (543 - 100) / 2 = 221. At zoom 1 without scrolling
// these are also picture positions.
TEST_F(CanvasTest, AFrameOfTheRequiredSizeGivesThePicturesOwnPixels) {
  Load(Map(2000, 1500), {101, 100});
  ASSERT_EQ(Result().width, 101);
  EXPECT_EQ(FirstPlace(), CPoint(271, 221));
  EXPECT_EQ(PlaceOf(ResultAt(100, 99)), CPoint(371, 320));
}

TEST_F(CanvasTest, ALargeFrameIsShownCompletely) {
  Load(Map(2000, 3000), {1080, 1920});
  EXPECT_FLOAT_EQ(canvas.GetZoom(), 0.28f);  // the frame is 302 x 537
  EXPECT_EQ(LookAt(canvas, 170, 271), RGB(0, 128, 255)) << "no handle";
  EXPECT_EQ(LookAt(canvas, 471, 271), RGB(0, 128, 255)) << "no handle";

  // The distance between the first and last pixel is right only if the crop is exactly 1080 x
  // 1920; a crop computed from the frame's rounded edges could be a pixel short.
  const auto expectOwnPixels = [&] { EXPECT_EQ(PlaceOf(ResultAt(1079, 1919)), FirstPlace() + CPoint(1079, 1919)); };
  expectOwnPixels();
  const CPoint before = FirstPlace();
  Drag({321, 271}, {331, 275});
  EXPECT_NE(FirstPlace(), before);
  expectOwnPixels();
  // At zoom 1 the frame is larger than the display area and begins at negative positions, so the
  // crop is moved to the picture's corner.
  canvas.UpdateWhenZoomChange(1);
  canvas.SetOrigTrackRect();
  canvas.UpdatePreview();
  expectOwnPixels();
}

// The picture begins at x 271 and the frame at 296, so the crop spans 25 to 75. Moved by -50 it
// spans -25 to 25, with its left half outside; moved by -90 it misses the picture.
TEST_F(CanvasTest, TheFrameMayReachPastThePicture) {
  const uint32_t transparent = 0, colour = 0xFF0A141E, half = 0x800A141E, picture = 0xFFC08040;
  const struct {
    int dx;  // moves the frame; the picture is 100 pixels wide, the frame 50
    int background, alpha;
    uint32_t left, right;
  } cases[] = {
      {0, 0, 255, picture, picture},      {-50, 0, 255, transparent, picture},
      {50, 0, 255, picture, transparent}, {-90, 0, 255, transparent, transparent},
      {-50, 1, 255, colour, picture},     {50, 1, 128, picture, half},
      {-90, 1, 128, half, half},
  };
  for (const auto& c : cases) {
    owner.background = c.background;
    owner.alpha = c.alpha;
    Load(MakePicture(100, 100, picture), {50, 50});
    if (c.dx) Drag({321, 271}, {321 + c.dx, 271});
    EXPECT_EQ(ResultAt(0, 25), c.left) << c.dx << ", " << c.background;
    EXPECT_EQ(ResultAt(49, 25), c.right) << c.dx << ", " << c.background;
  }
}

TEST_F(CanvasTest, OnlyAChangeOfTheFrameMakesANewResult) {
  Load(Map(2000, 1500), {100, 100});
  Drag({321, 271}, {331, 275});
  EXPECT_EQ(Redraws(), 1);
  EXPECT_EQ(FirstPlace(), CPoint(281, 225));

  const SharedPixels before = preview.GetBmp()->GetPixels();
  // In turn: a click without movement, a cancelled drag, and a press outside the frame, which
  // pans.
  Drag({331, 275}, {331, 275});
  Drag({331, 275}, {300, 300}, VK_ESCAPE);
  Drag({500, 100}, {400, 50});
  canvas.UpdateWhenZoomChange(2);
  EXPECT_EQ(Redraws(), 1) << "a click, Esc, a pan or a zoom";
  canvas.UpdateWhenZoomChange(1);
  canvas.UpdatePreview();
  // Compares the words, because UpdatePreview makes a new bitmap even if nothing has changed.
  EXPECT_EQ(preview.GetBmp()->GetPixels()->words, before->words) << "the frame has left its piece of the picture";
}

// The mouse cannot reach the edge of the display area while it drags.
TEST_F(CanvasTest, AHandleAtTheEdgeStaysWhenItIsPressed) {
  // The frame begins at y 3, within the margin of 10 pixels where DragFrame keeps the mouse out.
  // If the mouse were pushed to y 10, the handle would follow it. Equal pointers show that no new
  // result was made.
  Load(Map(2000, 1500), {1080, 1920});
  const SharedPixels before = preview.GetBmp()->GetPixels();
  Drag({321, 1}, {321, 1});
  EXPECT_EQ(preview.GetBmp()->GetPixels(), before);
  EXPECT_EQ(Redraws(), 0);
}

TEST_F(CanvasTest, ZoomingThereAndBackChangesNothing) {
  Load(Map(2000, 1500), {100, 100});
  const SharedPixels before = preview.GetBmp()->GetPixels();
  for (const float zoom : {0.1f, 0.37f, 4.0f, 0.55f, 1.0f}) canvas.UpdateWhenZoomChange(zoom);
  canvas.UpdatePreview();
  EXPECT_EQ(preview.GetBmp()->GetPixels()->words, before->words);
}

// The pan of 3100 pixels stops at 2000 - 643 = 1357. Panning takes the frame along, so it is put
// back in the middle to reveal the offset. The picture is 500 high and begins at y 21, hence 221 -
// 21 = 200.
TEST_F(CanvasTest, ScrollsAndPansToTheEnds) {
  Load(Map(2000, 500), {100, 100});
  Drag({100, 100}, {-3000, 100});
  canvas.SetOrigTrackRect();
  canvas.UpdatePreview();
  EXPECT_EQ(FirstPlace(), CPoint(2000 - 643 + 271, 200));
  const HWND bar = GetWindow(canvas, GW_CHILD);
  SendMessage(canvas, WM_HSCROLL, SB_TOP, reinterpret_cast<LPARAM>(bar));
  canvas.SetOrigTrackRect();
  canvas.UpdatePreview();
  EXPECT_EQ(FirstPlace(), CPoint(271, 200));
}

TEST_F(CanvasTest, ATurnedPictureShowsWhatTheFrameShows) {
  const auto turn = [&](bool left) {
    canvas.RotateImageInEditCtl(left);
    canvas.UpdatePreview();
    // The frame begins at (271, 221), so the screen position (321, 271) shows the result's pixel
    // (50, 50).
    EXPECT_EQ(gdi::ToWord(LookAt(canvas, 321, 271)), ResultAt(50, 50)) << left;
    EXPECT_EQ(ResultAt(0, 0) >> 24, 255u) << "nothing of the picture";
  };
  Load(Map(500, 3000), {100, 100});
  SendMessage(canvas, WM_VSCROLL, SB_BOTTOM, 0);
  canvas.SetOrigTrackRect();
  turn(true);
  turn(false);

  // Scrolling by 2457 moves the frame up with its piece of the picture, so the next turn has to
  // bring it back to the middle.
  SendMessage(canvas, WM_VSCROLL, SB_BOTTOM, 0);  // the frame is out of sight
  turn(false);
  turn(true);
}

// At zoom 4 the frame's sides at 321 and 322 both become 80 on the picture. The crop has no width,
// and nothing is drawn.
TEST_F(CanvasTest, ATinyFrameOnALargeZoomIsBackground) {
  Load(Map(2000, 1500), {1, 1});
  canvas.UpdateWhenZoomChange(4);
  Drag({400, 100}, {410, 100});  // pan, so that the frame lies between two pixels
  canvas.SetOrigTrackRect();
  canvas.UpdatePreview();
  EXPECT_EQ(ResultAt(0, 0), 0u);
}

TEST_F(CanvasTest, TheMenuZoomsWithinTheLimits) {
  Load(Map(2000, 1500), {100, 100});
  const auto choose = [&](UINT command) { SendMessage(canvas, WM_COMMAND, command); };
  // The zoom goes to 0.5, then to 0.1, and the third step changes nothing. Eight steps up reach 4
  // and the ninth has no effect, which makes 2 + 8 = 10 messages.
  for (int i = 0; i < 3; ++i) choose(7105);
  EXPECT_FLOAT_EQ(canvas.GetZoom(), 0.1f);
  for (int i = 0; i < 9; ++i) choose(7104);
  EXPECT_FLOAT_EQ(canvas.GetZoom(), 4);
  EXPECT_EQ(Count(WM_IMAGE_EDIT_ZOOM_BY_MENU), 10) << "one for each change";
}

TEST_F(CanvasTest, ADoubleClickInTheFrameApplies) {
  Load(Map(2000, 1500), {100, 100});
  Do([&] { DoubleClick(canvas, {100, 100}); });
  EXPECT_EQ(Count(WM_IMAGE_EDIT_APPLY), 0);
  Do([&] { DoubleClick(canvas, {321, 271}); });
  EXPECT_EQ(Count(WM_IMAGE_EDIT_APPLY), 1);
}

TEST_F(CanvasTest, TheBackgroundLiesBetweenPatternAndPicture) {
  owner.background = 1;
  Load(MakePicture(200, 200, 0), {50, 50});
  EXPECT_EQ(LookAt(canvas, 230, 180), RGB(10, 20, 30));
  owner.background = 0;
  // The canvas asks the owner for the colour while painting, so it has to be told to repaint.
  canvas.Invalidate(FALSE);
  EXPECT_NE(LookAt(canvas, 222, 172), LookAt(canvas, 238, 172)) << "no pattern below a transparent picture";
  EXPECT_EQ(LookAt(canvas, 10, 10), RGB(255, 255, 255));
}

TEST_F(CanvasTest, FilesThatAreNoPicturesLeaveItEmpty) {
  Load(Map(200, 200), {50, 50});
  EXPECT_FALSE(canvas.Load(folder.Write(L"text.png", "no picture")));
  EXPECT_FALSE(canvas.IsLoaded());
  Click(canvas, {321, 271});
  SendMessage(canvas, WM_COMMAND, 7104);
  EXPECT_EQ(Redraws(), 0);
}

// A reduced picture is computed from all pixels.
TEST_F(CanvasTest, AReducedCheckerboardIsGrey) {
  // Taking single pixels would give pure black or white. An average over the 3 x 3 pixels behind
  // each result pixel lies near the middle, 127.
  std::vector<uint32_t> words;
  for (int i = 0; i < 600 * 600; ++i) words.push_back((i % 600 + i / 600) % 2 ? 0xFFFFFFFF : 0xFF000000);
  Load(MakePicture(600, 600, std::move(words), false), {100, 100});
  Drag({371, 321}, {571, 521});  // the lower right handle: the frame is 300 x 300 now
  for (const uint32_t word : Result().words) {
    ASSERT_GT(word & 0xFF, 100u);
    ASSERT_LT(word & 0xFF, 155u);
  }
}
