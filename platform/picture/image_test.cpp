/*
 * Tests how an image loads, multiplies its colours by alpha, copies, draws and saves. Pictures are
 * made in memory as words of alpha, red, green and blue, put into an image by `ImageOf`, and the
 * outcome is read back as words. Tests that draw do so into a second image, `canvas`, through its
 * device context, and release that before they look at the pixels.
 */
#include "platform/picture/image.h"

#include <gtest/gtest.h>

#include "platform/picture/testing/pictures.h"
#include "platform/picture/testing/samples.h"
#include "platform/testing/folder.h"

namespace {

constexpr uint32_t kWhite = 0xFFFFFFFF, kRed = 0xFFFF0000, kHalfRed = 0x80FF0000;

std::vector<uint32_t> Words(const CImage& image) {
  return image.GetPixels()->words;
}

CImage ImageOf(SharedPixels pixels) {
  CImage image;
  image.Load(std::move(pixels));
  return image;
}

TEST(Image, ReportsTheDepthOfTheFile) {
  for (const PictureSample& sample : kPictureSamples) {
    CImage image;
    ASSERT_TRUE(image.Load(sample.Bytes())) << sample.name;
    EXPECT_EQ(image.GetBPP(), sample.depth) << sample.name;
  }
}

TEST(Image, IsEmptyAfterAFailedLoad) {
  // The image starts with a picture, so the failed load has to clear it and not merely leave an
  // empty image empty.
  CImage image = ImageOf(MakePicture(2, 2, kRed)), canvas;
  EXPECT_FALSE(image.Load(L"C:\\no such file.png"));
  EXPECT_TRUE(image.IsNull());
  EXPECT_EQ(image.GetWidth() + image.GetHeight() + image.GetBPP(), 0);
  EXPECT_EQ(image.GetBits(), nullptr);
  canvas.Create(2, 2, 32);
  EXPECT_FALSE(image.Draw(canvas.GetDC(), 0, 0));
  canvas.ReleaseDC();
  // The canvas still has its four zero words, so the refused `Draw` painted nothing.
  EXPECT_EQ(Words(canvas), std::vector<uint32_t>(4));
}

TEST(Image, IsMultipliedByAlphaOnce) {
  CImage image = ImageOf(MakePicture(1, 1, 0x803264C8));
  // Only the first round may change the pixel: 0x64 * 0x80 / 255 gives 0x32, and a second
  // multiplication would make it 0x19.
  for (int i = 0; i < 2; ++i) image.Premultiply();
  EXPECT_EQ(Words(image)[0], 0x80193264u);
  // Neither copying nor asking for the bits may lose the knowledge that these pixels are already
  // multiplied.
  CImage copy = image;
  copy.GetBits();
  copy.Premultiply();
  EXPECT_EQ(Words(copy)[0], 0x80193264u);
  // A newly loaded picture is not multiplied yet, even if the one before it was, so here the
  // multiplication has to happen again.
  copy.Load(MakePicture(1, 1, 0x803264C8));
  copy.Premultiply();
  EXPECT_EQ(Words(copy)[0], 0x80193264u);

  CImage opaque = ImageOf(MakePicture(1, 1, 0xFF3264C8, false));
  opaque.Premultiply();
  EXPECT_EQ(Words(opaque)[0], 0xFF3264C8u);
}

TEST(Image, ACopyKeepsItsPixels) {
  CImage image = ImageOf(MakePicture(2, 1, kRed));
  const CImage copy = image;
  image.SetPixel(1, 0, RGB(1, 2, 3));
  // `RGB` keeps red in its lowest byte, the words keep blue there, and the pixel that was set
  // becomes opaque. The copy below must still have the old pixel, although it was taken before the
  // change and may share its storage until then.
  EXPECT_EQ(Words(image), (std::vector<uint32_t>{kRed, 0xFF010203}));
  EXPECT_EQ(Words(copy), (std::vector<uint32_t>{kRed, kRed}));
  EXPECT_EQ(image.GetPixel(1, 0), RGB(1, 2, 3));
  EXPECT_EQ(image.GetPixel(2, 0), CLR_INVALID);
}

// Callers change and count pixels in such copies.
TEST(Image, DrawnUnscaledIntoAnEmptyOneKeepsItsWords) {
  // Some of these colours are brighter than their alpha allows after multiplication. Multiplying
  // 0x80FFFFFF would give 0x80808080, and 0x00FFFFFF would become 0, so the words survive only if
  // they are copied as they are.
  const std::vector<uint32_t> words = {0xFF000000, 0x80FFFFFF, 0x01020304, 0x00FFFFFF};
  CImage canvas;
  canvas.Create(2, 2, 32);
  ImageOf(MakePicture(2, 2, words)).Draw(canvas.GetDC(), 0, 0);
  canvas.ReleaseDC();
  EXPECT_EQ(Words(canvas), words);
}

// Half red over white leaves 255 - 128 = 127 of the white in green and blue, hence 0xFFFF7F7F.
// `BitBlt` does not blend: it copies the multiplied red, 0x80, and none of the white shows
// through.
TEST(Image, BlendsOnlyWithAlpha) {
  const struct {
    const char* what;
    SharedPixels picture;
    std::function<void(const CImage&, HDC)> draw;
    uint32_t expected;  // on white
  } cases[] = {
      {"drawn", MakePicture(4, 4, kHalfRed), [](const CImage& image, HDC dc) { image.Draw(dc, 0, 0); }, 0xFFFF7F7F},
      {"smaller", MakePicture(4, 4, kHalfRed), [](auto& image, HDC dc) { image.Draw(dc, 0, 0, 2, 2); }, 0xFFFF7F7F},
      {"larger", MakePicture(4, 4, kHalfRed), [](auto& image, HDC dc) { image.Draw(dc, 0, 0, 8, 8); }, 0xFFFF7F7F},
      {"transparent", MakePicture(4, 4, 0u), [](auto& image, HDC dc) { image.Draw(dc, 0, 0); }, kWhite},
      {"opaque", MakePicture(4, 4, kRed, false), [](auto& image, HDC dc) { image.Draw(dc, 0, 0); }, kRed},
      {"fainter", MakePicture(4, 4, kRed), [](auto& image, HDC dc) { image.AlphaBlend(dc, 0, 0, 128); }, 0xFFFF7F7F},
      {"copied", MakePicture(4, 4, kHalfRed), [](auto& image, HDC dc) { image.BitBlt(dc, 0, 0); }, 0xFF800000},
      {"masked", MakePicture(4, 4, kRed, false), [](auto& image, HDC dc) { image.BitBlt(dc, 0, 0, SRCAND); }, kRed},
  };
  for (const auto& c : cases) {
    CImage canvas, image = ImageOf(c.picture);
    canvas.Create(8, 8, 24);
    image.Premultiply();
    const RECT all{0, 0, 8, 8};
    FillRect(canvas.GetDC(), &all, static_cast<HBRUSH>(GetStockObject(WHITE_BRUSH)));
    c.draw(image, canvas.GetDC());
    // `GetDC` was called twice, once for the white ground and once for the drawing, and each call
    // needs its own release.
    canvas.ReleaseDC(), canvas.ReleaseDC();
    const uint32_t pixel = canvas.GetPixels()->words[0];
    for (int shift = 0; shift < 32; shift += 8) {
      // Each channel may be off by one, because scaling and blending may round a half either way.
      EXPECT_NEAR(pixel >> shift & 0xFF, c.expected >> shift & 0xFF, 1) << c.what << std::hex << " " << pixel;
    }
  }
}

TEST(Image, SavesInTheFormatOfTheName) {
  const TestFolder folder;
  CImage image = ImageOf(MakePicture(3, 2, kHalfRed));
  image.Premultiply();
  const struct {
    const wchar_t* name;
    int depth;
  } cases[] = {{L"a.png", 32}, {L"a.PNG", 32}, {L"a.Jpeg", 24}, {L"a.bmp", 32},
               {L"a.gif", 8},  {L"a.tif", 0},  {L"png", 0}};
  // A depth of 0 stands for a name whose format is refused: then saving fails, and so does
  // loading, which leaves `saved` without a depth. The case of the letters in the extension does
  // not matter.
  for (const auto& c : cases) {
    EXPECT_EQ(image.Save(folder / c.name), c.depth > 0) << ToUtf8(c.name);
    CImage saved;
    EXPECT_EQ(saved.Load(folder / c.name), c.depth > 0) << ToUtf8(c.name);
    EXPECT_EQ(saved.GetBPP(), c.depth) << ToUtf8(c.name);
  }
  CImage saved;
  saved.Load(folder / L"a.png");
  // The image was multiplied before it was saved, which turned the red into 0x80. The PNG file has
  // to hold the full red again.
  EXPECT_EQ(Words(saved)[0], kHalfRed);
}

}  // namespace
