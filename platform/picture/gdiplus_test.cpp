/*
 * Compares pixel words, 0xAARRGGBB with colours not multiplied by alpha, with values worked out by
 * hand. Small pictures are built in memory or taken from named samples, then read, turned, saved,
 * locked or drawn on, and Words shows the result. Clones taken before a change show that shared
 * pixels are not written to. Some results that pass through a device context may be off by a
 * little rounding.
 */
#include "platform/picture/gdiplus.h"

#include <gmock/gmock.h>

#include "platform/gdi/dc.h"
#include "platform/gdi/surface.h"
#include "platform/picture/testing/pictures.h"
#include "platform/picture/testing/samples.h"
#include "platform/testing/folder.h"

using namespace Gdiplus;
using testing::ElementsAre;

namespace {

constexpr uint32_t kRed = 0xFFFF0000, kBlue = 0xFF0000FF, kWhite = 0xFFFFFFFF, kTransparentWhite = 0x00FFFFFF;

// The reference points into the pixels that the image holds now. A change can replace them, so
// call this again afterwards.
const std::vector<uint32_t>& Words(const Image& image) {
  return image.GetPixels()->words;
}

// The size is asked for first, because the caller provides the array. Names must match in upper
// and lower case, too; without a match the result is all zeros.
CLSID EncoderFor(std::wstring_view mimeType) {
  UINT count = 0, bytes = 0;
  GetImageEncodersSize(&count, &bytes);
  std::vector<ImageCodecInfo> encoders(count);
  GetImageEncoders(count, bytes, encoders.data());
  for (const ImageCodecInfo& encoder : encoders) {
    if (encoder.MimeType == mimeType) return encoder.Clsid;
  }
  return {};
}

TEST(GdiplusImage, ReportsWhatItHasRead) {
  const struct {
    const char* sample;
    GUID format;
    PixelFormat pixels;
    UINT frames;
  } cases[] = {
      {"png rgba", ImageFormatPNG, PixelFormat32bppARGB, 1},
      {"png palette", ImageFormatPNG, PixelFormat8bppIndexed, 1},
      {"jpeg grey", ImageFormatJPEG, PixelFormat24bppRGB, 1},
      {"gif", ImageFormatGIF, PixelFormat8bppIndexed, 3},
      {"bmp 24", ImageFormatBMP, PixelFormat24bppRGB, 1},
      {"tiff rgba", ImageFormatTIFF, PixelFormat32bppARGB, 1},
  };
  for (const auto& c : cases) {
    const Image image(GetPictureSample(c.sample).Bytes());
    GUID format;
    EXPECT_EQ(image.GetRawFormat(&format), Ok) << c.sample;
    EXPECT_TRUE(format == c.format) << c.sample;
    EXPECT_EQ(image.GetPixelFormat(), c.pixels) << c.sample;
    EXPECT_EQ(image.GetFrameCount(), c.frames) << c.sample;
  }
  EXPECT_EQ(Image(L"C:\\no such file.png").GetLastStatus(), FileNotFound);
  EXPECT_EQ(Image(ResourceBytes()).GetLastStatus(), UnknownImageFormat);
}

TEST(GdiplusImage, StepsThroughFrames) {
  Image image(GetPictureSample("gif").Bytes());
  EXPECT_THAT(image.GetFrameDelays(), ElementsAre(10, 20, 30));
  EXPECT_EQ(image.SelectActiveFrame(1), Ok);
  EXPECT_EQ(Words(image)[1], kBlue);
  // The sample has frames 0 to 2. The refused call must leave frame 1 selected.
  EXPECT_NE(image.SelectActiveFrame(3), Ok);
  EXPECT_EQ(Words(image)[1], kBlue);
}

TEST(GdiplusImage, TurnsClockwise) {
  // a b c
  // d e f
  const auto picture = MakePicture(3, 2, {'a', 'b', 'c', 'd', 'e', 'f'});
  // Each pixel word is a letter, so a result reads row by row as a string. A quarter turn makes
  // the left column, read from the bottom, the first row: da, eb, fc. The mirror comes after the
  // turn, which gives ad, be, cf for Rotate90FlipX.
  const struct {
    RotateFlipType how;
    std::string expected;
  } cases[] = {
      {RotateNoneFlipNone, "abcdef"}, {Rotate90FlipNone, "daebfc"}, {Rotate180FlipNone, "fedcba"},
      {Rotate270FlipNone, "cfbead"},  {RotateNoneFlipX, "cbafed"},  {Rotate90FlipX, "adbecf"},
      {Rotate180FlipX, "defabc"},     {Rotate270FlipX, "fcebda"},
  };
  for (const auto& c : cases) {
    Bitmap bitmap(picture);
    bitmap.RotateFlip(c.how);
    EXPECT_EQ(std::string(Words(bitmap).begin(), Words(bitmap).end()), c.expected) << c.how;
    EXPECT_EQ(bitmap.GetWidth(), c.how % 2 ? 2u : 3u);
  }
}

TEST(GdiplusImage, SavesByEncoder) {
  const TestFolder folder;
  const Bitmap bitmap(MakePicture(2, 2, kRed));
  const struct {
    const wchar_t* type;
    PictureKind kind;
  } cases[] = {{L"image/png", PictureKind::kPng},   {L"image/jpeg", PictureKind::kJpeg},
               {L"image/bmp", PictureKind::kBmp},   {L"image/gif", PictureKind::kGif},
               {L"image/tiff", PictureKind::kNone}, {L"IMAGE/PNG", PictureKind::kNone}};
  for (const auto& c : cases) {
    const CLSID encoder = EncoderFor(c.type);
    EXPECT_EQ(bitmap.Save(folder / L"a", &encoder) == Ok, c.kind != PictureKind::kNone) << ToUtf8(c.type);
    const std::string file = folder.Read(L"a");
    EXPECT_EQ(KindOfPicture({reinterpret_cast<const BYTE*>(file.data()), file.size()}), c.kind) << ToUtf8(c.type);
    // Otherwise the GIF of an earlier case would still be there when the cases that must write
    // nothing look for a file.
    DeleteFile(folder / L"a");
  }
}

TEST(GdiplusBitmap, SharesPixelsUntilOneChanges) {
  Bitmap bitmap(2, 1);
  EXPECT_THAT(Words(bitmap), ElementsAre(0, 0));
  const auto clone = bitmap.Clone();
  EXPECT_EQ(clone->GetPixels(), bitmap.GetPixels());
  const Rect part{1, 0, 1, 1};
  BitmapData data;
  ASSERT_EQ(bitmap.LockBits(&part, ImageLockModeRead | ImageLockModeWrite, PixelFormat32bppARGB, &data), Ok);
  const BYTE pixel[4] = {1, 2, 3, 4};  // blue, green, red, alpha
  std::copy(pixel, pixel + 4, static_cast<BYTE*>(data.Scan0));
  bitmap.UnlockBits(&data);
  // Scan0 pointed at the locked second pixel. Its bytes 1, 2, 3, 4 form this word with the lowest
  // byte first.
  EXPECT_THAT(Words(bitmap), ElementsAre(0, 0x04030201));
  EXPECT_THAT(Words(*clone), ElementsAre(0, 0));
  const Rect outside{1, 0, 2, 1};
  EXPECT_NE(bitmap.LockBits(&outside, ImageLockModeRead, PixelFormat32bppARGB, &data), Ok);
}

TEST(GdiplusGraphics, BlendsPlainColours) {
  // The last case in numbers: the top has alpha 128 and lets 127/255 of the lower 128 through,
  // about 64, so the result has alpha 192 or 0xC0. The top's share is 128/192, hence blue 170 and
  // red 85.
  const struct {
    uint32_t background, top, expected;
  } cases[] = {
      {0, 0x80C86432, 0x80C86432},           // transparent background: exactly the same colour
      {kRed, kTransparentWhite, kRed},       // transparent white changes nothing
      {0, kTransparentWhite, 0},             //
      {kWhite, 0x80FF0000, 0xFFFF7F7F},      //
      {0x80FF0000, kBlue, kBlue},            //
      {0x80FF0000, 0x800000FF, 0xC05500AA},  // two thirds of the result come from the top colour
  };
  for (const auto& c : cases) {
    Bitmap filled(MakePicture(1, 1, c.background)), drawn(MakePicture(1, 1, c.background));
    const SolidBrush brush{Color(c.top)};
    Graphics(&filled).FillRectangle(&brush, -1, -1, 5, 5);
    const Bitmap top(MakePicture(1, 1, c.top));
    Graphics(&drawn).DrawImage(&top, 0, 0);
    EXPECT_EQ(Words(filled)[0], c.expected) << std::hex << c.top << " on " << c.background << ": " << Words(filled)[0];
    EXPECT_EQ(Words(drawn)[0], c.expected);
  }
}

TEST(GdiplusGraphics, DrawsOnlyWhereThereIsAPicture) {
  const Bitmap picture(MakePicture(2, 2, {kRed, kBlue, kBlue, kRed}));
  Bitmap target(4, 4);
  // Twice as large; the source begins one pixel to the left of the picture and above.
  Graphics graphics(&target);
  graphics.SetInterpolationMode(InterpolationModeNearestNeighbor);
  // Source column -1 covers target columns 0 and 1, source column 0 covers 2 and 3, and rows work
  // likewise. So only the picture's top left pixel shows up, in the lower right quarter.
  graphics.DrawImage(&picture, Rect{0, 0, 4, 4}, -1, -1, 2, 2);
  EXPECT_THAT(Words(target), ElementsAre(0, 0, 0, 0, 0, 0, 0, 0, 0, 0, kRed, kRed, 0, 0, kRed, kRed));
}

TEST(GdiplusGraphics, DrawsOnADeviceContext) {
  auto surface = std::make_shared<Surface>(2, 1);
  const HDC dc = CreateSurfaceDC(surface, {}, nullptr);
  const SolidBrush white(Color(255, 255, 255));
  const Bitmap picture(MakePicture(1, 1, 0x80FF0000));
  Graphics graphics(dc);
  EXPECT_EQ(graphics.FillRectangle(&white, 0, 0, 2, 1), Ok);
  EXPECT_EQ(graphics.DrawImage(&picture, 1, 0), Ok);
  DeleteDC(dc);
  EXPECT_EQ(surface->Row(0)[0], kWhite);
  EXPECT_NEAR(surface->Row(0)[1] & 0xFF, 0x7F, 1);
  EXPECT_EQ(surface->Row(0)[1] >> 16, 0xFFFFu);
}

TEST(GdiplusGraphics, LendsADeviceContext) {
  for (const uint32_t background : {0x80C86432, 0xFF102030}) {
    Bitmap bitmap(MakePicture(2, 1, background));
    const auto before = bitmap.Clone();
    Graphics graphics(&bitmap);
    const HDC dc = graphics.GetHDC();
    ::SetPixel(dc, 1, 0, RGB(0, 0, 255));
    graphics.ReleaseHDC(dc);
    EXPECT_EQ(Words(bitmap)[1], kBlue);
    for (int shift = 0; shift < 32; shift += 8) {
      // This pixel was not drawn on, but may be rounded: with alpha 128, a red of 200 becomes 100
      // when multiplied by alpha, and 199 when divided again.
      EXPECT_NEAR(Words(bitmap)[0] >> shift & 0xFF, background >> shift & 0xFF, 2);
    }
    // The clone shared its pixels with the bitmap, so the drawing must not have reached them.
    EXPECT_THAT(Words(*before), ElementsAre(background, background));
  }
}

}  // namespace
