/*
 * Draws shapes on canvases of a few pixels and compares the result with the expected pixels. The
 * text of a canvas has one letter for each pixel, so a lost border or a wrong size shows at once;
 * blended shapes are checked by their exact colour words. Canvases made from "#" start opaque
 * black, so a channel shows directly what a blend has added.
 */
#include "model/morvane/emulator/rect_renderer.h"

#include <gtest/gtest.h>

#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"

namespace morvane {
namespace {

// Opacity comes first, then red, green and blue.
constexpr const wchar_t *kRed = L"255,255,0,0", *kBlue = L"255,0,0,255", *kGrey = L"255,20,20,20";

TEST(RectRenderer, FillersHaveColourPictureAndBorder) {
  const TestFolder folder;
  const CString picture = folder.Write(L"a.png", PngOf(MakePicture("g\n")));
  const CString color = L"UI_FILLED_AREA_TYPE_COLOR", bitmap = L"UI_FILLED_AREA_TYPE_BITMAP";
  const CString border = L"UI_FILLED_AREA_SINGLE_BORDER|";
  const struct {
    CString type, path;
    int shape;
    std::string drawn;
  } cases[] = {
      {color, L"", 0, "rrr\nrrr\nrrr\n"},
      {border + color, L"", 0, "bbb\nbrb\nbbb\n"},
      {color, L"", 2, "...\n...\n...\n"},
      {bitmap, picture, 2, "...\n.g.\n...\n"},
      {border + bitmap, picture, 0, "bbb\nbgb\nbbb\n"},
      {border + bitmap, folder / L"missing.png", 0, "bbb\nbrb\nbbb\n"},
      {L"", picture, 0, "...\n...\n...\n"},
  };
  for (const auto& c : cases) {
    const Canvas canvas(3, 3);
    // Red is the fill and blue the border, so "brb" in the case with the missing file is the
    // fallback to the fill colour.
    CRectRenderer::DrawFilledArea(canvas, {0, 0, 3, 3}, {c.type, kRed, kBlue, {}, {}, {}, {}, c.path}, c.shape);
    EXPECT_EQ(canvas.Text(), c.drawn) << ToUtf8(c.type);
  }

  const Canvas canvas(3, 3);
  DrawStretchedFiller(canvas, {0, 0, 3, 2}, {bitmap, kRed, kBlue, {}, {}, {}, {}, picture});
  EXPECT_EQ(canvas.Text(), "ggg\nggg\n...\n");
}

TEST(RectRenderer, NoColourDrawsNothing) {
  const Canvas canvas(1, 1);
  CRectRenderer::DrawSolidRect(canvas, {0, 0, 1, 1}, L"0,0,255,0", 0);
  EXPECT_EQ(canvas.Text(), ".\n");
}

TEST(RectRenderer, PercentBecomeOpacity) {
  const struct {
    int percent;
    uint32_t drawn;
  } cases[] = {{0, 0}, {20, 50}, {50, 127}, {70, 178}, {100, 254}};
  // The comparison is exact: over black, 50 percent of blue gives 127, and 100 percent gives 254,
  // not 255.
  for (const auto& c : cases) {
    const Canvas canvas("#\n");
    CRectRenderer::DrawAlphaRect(canvas, {0, 0, 1, 1}, kBlue, 0, c.percent);
    EXPECT_EQ(canvas.At(0, 0), 0xFF000000 | c.drawn) << c.percent;
  }
}

TEST(RectRenderer, TranslucentShapesLeaveTheRestAsItIs) {
  const Canvas ring("#####\n#####\n#####\n#####\n");
  // Right and bottom are exclusive: columns 1 to 3 of rows 1 and 2 stay black, and only the ring
  // around them changes.
  CRectRenderer::DrawAlphaBorder(ring, {1, 1, 4, 3}, kRed, 50);
  EXPECT_EQ(ring.Text(), "?????\n?###?\n?###?\n?????\n");

  const Canvas round(20, 18);
  CRectRenderer::DrawSolidRect(round, {0, 0, 20, 18}, kGrey, 0);
  CRectRenderer::DrawAlphaRect(round, {0, 0, 20, 18}, kBlue, 1, 50);
  // 20 is 0x14, so the corner still has the grey from below.
  EXPECT_EQ(round.At(0, 0), 0xFF141414);
  EXPECT_NE(round.At(10, 9), 0xFF141414);

  const Canvas line(6, 4);
  CLineRender::DrawLine(line, {1, 1}, {1, 3}, kRed);
  EXPECT_EQ(line.Ink().Width(), 2);
}

TEST(RectRenderer, ColourBringsItsOwnOpacity) {
  const Canvas canvas("#\n");
  CRectRenderer::DrawArgbFill(canvas, {0, 0, 1, 1}, L"128,255,0,0");
  EXPECT_NEAR(static_cast<double>(canvas.At(0, 0) >> 16 & 0xFF), 128, 1);
}

}  // namespace
}  // namespace morvane
