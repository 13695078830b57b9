/*
 * Checks how pixels get from one place to another: plain copies, scaled copies, blending by a
 * constant, and pictures given as raw words. Sources and targets are small canvases written and
 * compared as text, in which # is black, o is white and a dot is transparent. Where text is too
 * coarse, the tests compare the words of single pixels, with alpha in the highest byte.
 */
#include <gtest/gtest.h>

#include "platform/gdi/objects.h"
#include "platform/gdi/paint.h"
#include "platform/gdi/testing/canvas.h"

namespace {
TEST(Copies, TakeOnlyPixelsThatExist) {
  const Canvas source(
      "#o#\n"
      "o#o\n");
  // Pixels without a counterpart in the source leave the target as it was. From -1, -1, the
  // source's first pixel therefore lands at 1, 1 and the border stays clear. The turned rectangle
  // has the size -3 by -2 and copies nothing.
  const struct {
    const char* name;
    CRect to;
    CPoint from;
    const char* pixels;
  } cases[] = {
      {"whole", CRect(1, 1, 4, 3), CPoint(0, 0), ".....\n.#o#.\n.o#o.\n.....\n"},
      {"a part", CRect(1, 1, 3, 2), CPoint(1, 1), ".....\n.#o..\n.....\n.....\n"},
      {"reaching past the source", CRect(0, 0, 5, 4), CPoint(-1, -1), ".....\n.#o#.\n.o#o.\n.....\n"},
      {"reaching past the target", CRect(3, 3, 6, 5), CPoint(0, 0), ".....\n.....\n.....\n...#o\n"},
      {"turned", CRect(4, 3, 1, 1), CPoint(0, 0), ".....\n.....\n.....\n.....\n"},
  };
  for (const auto& c : cases) {
    const Canvas target(5, 4);
    BitBlt(target, c.to.left, c.to.top, c.to.Width(), c.to.Height(), source, c.from.x, c.from.y, SRCCOPY);
    EXPECT_EQ(target.Text(), c.pixels) << c.name;
  }
}

TEST(Copies, AContextCanBeScrolledInItself) {
  const Canvas canvas(
      "#oo..\n"
      "o#o..\n"
      ".....\n");
  // Source and target overlap. Copying row by row from the top would read row 1 after it had been
  // overwritten, so the result must come from the pixels as they were before.
  BitBlt(canvas, 1, 1, 3, 2, canvas, 0, 0, SRCCOPY);
  EXPECT_EQ(canvas.Text(),
            "#oo..\n"
            "o#oo.\n"
            ".o#o.\n");
  // The opposite direction brings the same pixels back to where they came from, so the picture
  // must not change.
  BitBlt(canvas, 0, 0, 3, 2, canvas, 1, 1, SRCCOPY);
  EXPECT_EQ(canvas.Text(),
            "#oo..\n"
            "o#oo.\n"
            ".o#o.\n");
}

TEST(Copies, AreOpaqueAndCombineAsAsked) {
  // The target has two pixels of each sort, and the source puts one black and one white pixel on
  // each pair. Transparent ones count as black: SRCAND with white gives black there, SRCPAINT
  // gives white. The results are opaque.
  const struct {
    const char* name;
    DWORD operation;
    const char* pixels;  // transparent, black and white pixels, each drawn over black and white
  } cases[] = {
      {"SRCCOPY", SRCCOPY, "#o#o#o\n"},     {"SRCAND", SRCAND, "#####o\n"},       {"SRCPAINT", SRCPAINT, "#o#ooo\n"},
      {"BLACKNESS", BLACKNESS, "######\n"}, {"WHITENESS", WHITENESS, "oooooo\n"},
  };
  for (const auto& c : cases) {
    const Canvas target("..##oo\n"), source("#o#o#o\n");
    BitBlt(target, 0, 0, 6, 1, source, 0, 0, c.operation);
    EXPECT_EQ(target.Text(), c.pixels) << c.name;
  }
}

TEST(Copies, ScaleSmoothlyOnlyWithHalftone) {
  const Canvas source("#o#o\no#o#\n#o#o\no#o#\n");
  const Canvas smooth(2, 2), nearest(2, 2);
  SetStretchBltMode(smooth, HALFTONE);
  StretchBlt(smooth, 0, 0, 2, 2, source, 0, 0, 4, 4, SRCCOPY);
  StretchBlt(nearest, 0, 0, 2, 2, source, 0, 0, 4, 4, SRCCOPY);
  // Each target pixel covers two black and two white ones, whose mean is 127.5. The tolerance
  // allows rounding either way.
  EXPECT_NEAR(static_cast<int>(smooth.At(0, 0) & 0xFF), 128, 1);
  EXPECT_EQ(smooth.At(0, 0) >> 24, 0xFFu);
  // Without HALFTONE no mixed colour may appear, because a pixel is picked and not averaged.
  EXPECT_EQ(nearest.Text().find('?'), std::string::npos);
}

TEST(Copies, WithoutHalftoneEachPixelBecomesASquare) {
  const Canvas source(
      "#o#\n"
      "oo#\n");
  const Canvas target(9, 6);
  StretchBlt(target, 0, 0, 9, 6, source, 0, 0, 3, 2, SRCCOPY);
  EXPECT_EQ(target.Text(),
            "###ooo###\n"
            "###ooo###\n"
            "###ooo###\n"
            "oooooo###\n"
            "oooooo###\n"
            "oooooo###\n");
}

TEST(Copies, ScalingTakesNoColourFromBesideItsSource) {
  const Canvas source("oo##\noo##\n");
  const Canvas target(9, 9);
  SetStretchBltMode(target, HALFTONE);
  // Enlarges only the white half. Smoothing that read past column 1 would mix in the black beside
  // it and leave a grey edge.
  StretchBlt(target, 0, 0, 9, 9, source, 0, 0, 2, 2, SRCCOPY);
  EXPECT_EQ(target.Text().find_first_not_of("o\n"), std::string::npos);
}

TEST(Copies, AlphaBlendFadesByItsConstant) {
  const struct {
    BYTE opacity;
    int grey;  // the result of black over white
  } cases[] = {{0, 255}, {50, 205}, {127, 128}, {254, 1}, {255, 0}};
  // Black over white leaves 255 minus the opacity: 50 gives 205. The product with 0x010101 puts
  // this grey into all three colours, and the target stays opaque.
  for (const auto& c : cases) {
    const Canvas source("##\n"), target("oo\n");
    BLENDFUNCTION blend;
    blend.SourceConstantAlpha = c.opacity;
    AlphaBlend(target, 0, 0, 2, 1, source, 0, 0, 2, 1, blend);
    EXPECT_EQ(target.At(1, 0), 0xFF000000u | static_cast<uint32_t>(c.grey) * 0x010101u) << int{c.opacity};
  }
}

TEST(Pictures, KeepTheirWordsOnClearBackground) {
  // Among them are words with colour but zero alpha. Blending adds the background's share to the
  // word, and on a clear canvas that share is 0, so each must arrive unchanged.
  const uint32_t words[] = {0x00000000, 0x00FFFFFF, 0x80402010, 0xFF000000, 0xFFFFFFFF, 0x01010101};
  const Canvas target(6, 1);
  gdi::PaintPixels(target, CRect(0, 0, 6, 1), {words, 6, 1, 6}, CRect(0, 0, 6, 1));
  for (int x = 0; x < 6; ++x) EXPECT_EQ(target.At(x, 0), words[x]);
}

TEST(Pictures, BlendByTheirAlpha) {
  // With alpha 0x80, white keeps 127 of 255, or 0x7F. Premultiplied red 0x80 plus 0x7F gives 0xFF,
  // and the other colours stay at 0x7F. Plain colours are first multiplied by alpha, which turns
  // 0xFF into the same 0x80. Ignored alpha counts as full, even if it is 0.
  const struct {
    const char* name;
    uint32_t word;
    gdi::Alpha alpha;
    uint32_t onWhite;
  } cases[] = {
      {"clear", 0x00000000, gdi::Alpha::kPremultiplied, 0xFFFFFFFF},
      {"half", 0x80800000, gdi::Alpha::kPremultiplied, 0xFFFF7F7F},
      {"half, plain colours", 0x80FF0000, gdi::Alpha::kPlain, 0xFFFF7F7F},
      {"full", 0xFF102030, gdi::Alpha::kPremultiplied, 0xFF102030},
      {"without alpha", 0x00102030, gdi::Alpha::kIgnored, 0xFF102030},
  };
  for (const auto& c : cases) {
    const Canvas target("o\n");
    gdi::PaintPixels(target, CRect(0, 0, 1, 1), {&c.word, 1, 1, 1}, CRect(0, 0, 1, 1), {c.alpha});
    EXPECT_EQ(target.At(0, 0), c.onWhite) << c.name;
  }
}
}  // namespace
