#include "model/morvane/pictures/vq_picture.h"

#include <gtest/gtest.h>

#include "model/morvane/pictures/image_decoder.h"
#include "model/morvane/pictures/rgba_blend.h"
#include "platform/picture/testing/pictures.h"
#include "platform/picture/testing/samples.h"
#include "platform/testing/folder.h"

namespace morvane {
namespace {

std::string Repeat(const std::string& text, size_t times) {
  std::string result;
  while (times-- > 0) result += text;
  return result;
}

TEST(VQPicture, FindsItsPlace) {
  const struct {
    const char* rule;
    std::string picture;
    CSize place;
    std::string drawn;
  } cases[] = {
      {"smaller: in the middle", "rg\n", {5, 3}, ".....\n.rg..\n.....\n"},
      {"larger: scaled", "rrrggg\nrrrggg\n", {2, 1}, "rg\n"},
      {"twice as wide: the middle half", "rrggbbrr\n", {4, 1}, "ggbb\n"},
      {"much wider but low: upright",
       Repeat("r", 700) + "\n" + Repeat("g", 700) + "\n",
       {600, 2},
       Repeat("r", 600) + "\n" + Repeat("g", 600) + "\n"},
  };
  const TestFolder folder;
  for (const auto& c : cases) {
    const Canvas canvas(c.place.cx, c.place.cy);
    CVQPicture::DrawImageFile(canvas, {CPoint(), c.place}, folder.Write(L"a.png", PngOf(MakePicture(c.picture))));
    EXPECT_EQ(canvas.Text(), c.drawn) << c.rule;
  }
}

// The strip is not scaled in width. It begins 40 mm below the picture's upper edge and ends 35 mm above the lower one.
TEST(VQPicture, MuchWiderOneShowsAStripFromItsMiddle) {
  std::vector<uint32_t> words;
  for (uint32_t i = 0; i < 900 * 400; ++i) words.push_back(0xFF000000 | i % 900 | (i / 900 < 151 ? 0xFF0000 : 0));
  const TestFolder folder;
  const Canvas canvas(600, 400);
  CVQPicture::DrawImageFile(canvas, {0, 0, 600, 400},
                            folder.Write(L"a.png", PngOf(MakePicture(900, 400, words, false))));
  EXPECT_NEAR(canvas.At(0, 0), 0xFF000000 | 150, 1);
  EXPECT_NEAR(canvas.At(599, 399), 0xFF000000 | 749, 1);
}

TEST(VQPicture, MaskColourIsLeftOut) {
  const TestFolder folder;
  const CString file = folder.Write(L"a.bmp", EncodePicture(*MakePicture("rgbg\n"), PictureKind::kBmp));
  const Canvas canvas("#####\n");
  VqCompImage image;
  image.path = file;
  image.mask_color = L"255,0,255,0";
  CVQPicture::DrawCompImage(canvas, {0, 0, 5, 1}, image);
  EXPECT_EQ(canvas.Text(), "r#b##\n");
}

TEST(VQPicture, TranslucentOneIsCutNotScaled) {
  const TestFolder folder;
  const Canvas canvas("ooo\n");
  CVQPicture::DrawImageFile(canvas, {0, 0, 3, 1}, folder.Write(L"a.png", PngOf(MakePicture("#.#.#\n.....\n"))));
  EXPECT_EQ(canvas.At(0, 0), 0xFF000000);
  EXPECT_EQ(canvas.At(1, 0), 0xFFFEFEFE);
  EXPECT_EQ(canvas.At(2, 0), 0xFF000000);
}

// A high picture is a wallpaper and shows the rows at this height, a low one is an icon and shows its top.
TEST(VQPicture, MiddleHalfOfATranslucentOneTwiceAsWide) {
  const TestFolder folder;
  const struct { const char *what, *picture; } cases[] = {{"wallpaper", "....\n....\n.##.\n"}, {"icon", ".##.\n"}};
  for (const auto& c : cases) {
    const Canvas canvas("oo\noo\noo\n");
    CVQPicture::DrawImageFile(canvas, {0, 2, 2, 3}, folder.Write(L"a.png", PngOf(MakePicture(c.picture))));
    EXPECT_EQ(canvas.Text(), "oo\noo\n##\n") << c.what;
  }
}

TEST(VQPicture, EveryKindOfTransparencyIsBlended) {
  const TestFolder folder;
  for (const PictureSample& sample : kPictureSamples) {
    if (std::string_view(sample.name).find("png") != 0 || sample.pixels[3] != 0x00FFFFFF) continue;
    const std::vector<BYTE> bytes = sample.Bytes();
    const Canvas canvas("rr\nrr\n");
    CVQPicture::DrawImageFile(canvas, {0, 0, 2, 2}, folder.Write(L"a.png", std::string(bytes.begin(), bytes.end())));
    EXPECT_EQ(canvas.At(1, 1), 0xFFFE0000) << sample.name;
    EXPECT_NE(canvas.At(0, 0), 0xFFFF0000) << sample.name;
  }
}

TEST(VQPicture, WhatIsNoPictureDrawsNothing) {
  const TestFolder folder;
  const std::string good = PngOf(MakePicture("rg\n"));
  std::string gigantic = good;
  gigantic[16] = gigantic[20] = 0x7F;  // its width and height
  const Canvas canvas(2, 1);
  for (const std::string& file : {std::string("text"), good.substr(0, 50), gigantic}) {
    CVQPicture::DrawImageFile(canvas, {0, 0, 2, 1}, folder.Write(L"a.png", file));
  }
  for (const wchar_t* path : {L"", L"missing.png"}) CVQPicture::DrawImageFile(canvas, {0, 0, 2, 1}, path);
  EXPECT_TRUE(canvas.Ink().IsRectEmpty());
}

TEST(RgbaBlend, IsExact) {
  const struct {
    uint32_t picture, background, drawn;
  } cases[] = {
      {0x00FFFFFF, 0xFFFFFFFF, 0xFFFEFEFE},
      {0xFFFFFFFF, 0xFF000000, 0xFFFEFEFE},
      {0xFF102030, 0xFFFFFFFF, 0xFF0F1F2F},
      {0x80FF0001, 0xFF00FFFE, 0xFF7F7E7E},
  };
  for (const auto& c : cases) {
    const Canvas canvas(1, 1);
    canvas.At(0, 0) = c.background;
    DrawRgbaImage(canvas, {0, 0, 1, 1}, *MakePicture(1, 1, c.picture));
    EXPECT_EQ(canvas.At(0, 0), c.drawn) << std::hex << c.picture;
  }
}

TEST(RgbaBlend, PartsOutsideThePictureStay) {
  const struct {
    int from;
    std::string drawn;
  } cases[] = {{0, "##oo"}, {1, "#ooo"}, {-1, "o##o"}, {-3, "ooo#"}, {2, "oooo"}, {-4, "oooo"}};
  for (const auto& c : cases) {
    const Canvas canvas("oooo\n");
    DrawRgbaImage(canvas, {0, 0, 4, 1}, *MakePicture(2, 1, 0xFF000000), {c.from, 0});
    EXPECT_EQ(canvas.Text(), c.drawn + "\n") << c.from;
  }
}

TEST(ImageDecoder, RecognisesPicturesByNameAndBytes) {
  const struct {
    const wchar_t* name;
    const char* bytes;
    bool isPicture;
  } cases[] = {
      {L"a.GIF", "GIF89a...", true}, {L"a.gif", "GIF88a...", false}, {L"a.png", ".PNG", true},
      {L"a.png", "\x89", false},     {L"a.jpeg", "anything", true},  {L"a.bmp", "BM", true},
      {L"a.bmp", ".PNG", false},     {L"a.tif", "II*", false},       {L"png", ".PNG", false},
  };
  const TestFolder folder;
  for (const auto& c : cases) {
    EXPECT_EQ(CImageDecoder::IsPicture(folder.Write(c.name, c.bytes)), c.isPicture) << ToUtf8(c.name) << c.bytes;
  }
  EXPECT_FALSE(CImageDecoder::IsPicture(folder / L"missing.jpg"));
}

}  // namespace
}  // namespace morvane
