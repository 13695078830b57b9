/*
 * Checks the adjustments against worked values and against slower, simpler calculations.
 * Single-pixel steps are tested with fixed numbers first, and then serve as the reference for
 * whole pictures; Filtered plays that part for the definition filter. Other tests look at which
 * memory a result uses, at the grey copy and at saved files. Most pictures come from Noise, which
 * repeats exactly, so a failure can be reproduced.
 */
#include "controls/imageedit/image_edit_helper.h"

#include <gtest/gtest.h>

#include <cmath>
#include <random>

#include "platform/picture/testing/pictures.h"
#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

using namespace controls;
using Gdiplus::Bitmap;

namespace {

SharedPixels Noise(int width, int height) {
  std::minstd_rand random(1);
  std::vector<uint32_t> words;
  // The generator stays below 2^31, so its top bit is never set. The unsigned product wraps around
  // and fills that bit too, which gives the pictures varied alpha.
  for (int i = 0; i < width * height; ++i) words.push_back(static_cast<uint32_t>(random()) * 2654435761u);
  return MakePicture(width, height, std::move(words));
}

// Half transparent, with the value repeated in each part: 7 gives 0x80070707. Above 255 it would
// spill into the next part.
uint32_t Grey(int value) {
  return 0x80000000 | static_cast<uint32_t>(value) * 0x010101;
}

// The defaults are the neutral values, so a case names just what it changes: {30} is brightness
// alone.
struct Values {
  int brightness = 0, contrast = 0, channels[3] = {}, hue = 0, saturation = 0, lightness = 0, definition = 100;
};

SharedPixels Adjusted(const SharedPixels& picture, const Values& v) {
  Bitmap result(picture);
  // Source and target are the same bitmap, so this covers adjusting in place. The callers still
  // compare with `picture` afterwards, which therefore has to keep its old pixels.
  CImageEditHelper().TotalImageAdjustment(result, &result, v.brightness, v.contrast, v.channels, v.hue, v.saturation,
                                          v.lightness, v.definition);
  return result.GetPixels();
}

int Part(const Pixels& picture, int x, int y, int part) {
  // Part 0 is blue, 1 green and 2 red. The shift binds tighter than the mask.
  return static_cast<int>(picture.Row(y)[x] >> 8 * part & 0xFF);
}

// A simple version of the filter, pixel by pixel.
int Filtered(const Pixels& picture, int x, int y, int part, int definition) {
  const int width = picture.width, height = picture.height, old = Part(picture, x, y, part);
  int aim = old;
  if (definition > 100) {
    if (x < 1 || y < 1 || x > width - 2 || y > height - 2) return old;
    // In an even area this is 5 * old - 4 * old, so nothing changes there; differences from the
    // four neighbours are added to the old value.
    aim = 5 * old - Part(picture, x, y - 1, part) - Part(picture, x, y + 1, part) - Part(picture, x - 1, y, part) -
          Part(picture, x + 1, y, part);
  } else {
    const bool insideX = x >= 3 && x <= width - 4, insideY = y >= 3 && y <= height - 4;
    // Corners, where neither direction has three neighbours on both sides, stay as they are, and
    // so do pictures with a side below 7.
    if (width < 7 || height < 7 || (!insideX && !insideY)) return old;
    int sum = 0, weights = 0;
    for (int row = std::max(y - 3, 0); row <= std::min(y + 3, height - 1); ++row) {
      for (int column = std::max(x - 3, 0); column <= std::min(x + 3, width - 1); ++column) {
        // Inside, the weights fall from 4 in the centre to 1 in the outer ring, 84 in all. Along
        // an edge, the pixels of the window that lie in the picture count equally: 4 x 7 of them
        // at x = 0.
        const int weight = insideX && insideY ? 4 - std::max(std::abs(row - y), std::abs(column - x)) : 1;
        sum += weight * Part(picture, column, row, part);
        weights += weight;
      }
    }
    aim = sum / weights;
  }
  const double factor = std::abs(definition - 100) / 100.0;
  // Each branch rounds a positive distance, so both directions round alike. With definition 63 the
  // factor is 0.37: from 100, an aim of 110 gives 104 and an aim of 90 gives 96.
  const int result = aim > old ? old + static_cast<int>(factor * (aim - old) + 0.5)
                               : old - static_cast<int>(factor * (old - aim) + 0.5);
  // Only sharpening needs this, as its aim can lie far outside the range; a mean cannot.
  return std::clamp(result, 0, 255);
}

}  // namespace

TEST(ImageEditHelper, ValuesOfOnePixel) {
  const struct {
    int average, brightness, contrast, red;
    BYTE before, after;
  } cases[] = {
      {128, 50, 0, 0, 10, 74},      // half the average
      {100, 29, 0, 0, 0, 28},       // not quite 29 in double precision
      {100, -100, 0, 0, 120, 20},   //
      {128, 0, 255, 0, 127, 0},     // black or white
      {128, 0, 255, 0, 128, 255},   //
      {100, 10, 255, 0, 90, 255},   // after the brightness
      {128, 10, -255, 0, 3, 140},   // grey
      {100, 0, 100, 0, 110, 116},   // 164 / 255 further away
      {100, 0, -100, 0, 200, 161},  //
      {100, 20, 100, 0, 90, 116},   //
      {200, 0, 0, -25, 60, 10},     //
  };
  for (const auto& c : cases) {
    CImageEditHelper helper;
    // The average is set by hand, so each case can be worked out without a picture.
    helper.SetGrayAverage(c.average);
    BYTE pixel[] = {c.before, c.before, c.before};
    const int channels[] = {0, 0, c.red};
    helper.SetBrightnessAndContrast(pixel, c.brightness, c.contrast);
    helper.SetRGBChannel(pixel, channels);
    EXPECT_EQ(pixel[2], c.after) << c.average << " " << c.brightness << " " << c.contrast << " " << c.red;
  }
}

// Expected colours are written as 0xRRGGBB with alpha 0. Red turned by -120 wraps from -120 to 240
// degrees, which is sector 4 with a middle part of 0, hence pure blue.
TEST(ImageEditHelper, HueSaturationAndLightness) {
  const struct {
    BYTE red, green, blue;
    int hue, saturation, lightness;
    uint32_t after;
  } cases[] = {
      {90, 90, 90, 60, 80, 0, 0x5A5A5A},     // grey has no colour to change
      {200, 100, 50, 0, -100, 0, 0xAB6D4F},  //
      {200, 100, 50, 0, 100, 0, 0xF85402},   //
      {50, 200, 100, 0, 100, 0, 0x02F854},   // with another hue
      {100, 50, 200, 0, 100, 0, 0x5402F8},   //
      {255, 0, 0, 120, 0, 0, 0x00FF00},      //
      {255, 0, 0, -120, 0, 0, 0x0000FF},     //
      {200, 100, 50, 0, 0, 51, 0xD3835B},   {90, 90, 90, 0, 0, -51, 0x484848},
  };
  for (const auto& c : cases) {
    BYTE red = c.red, green = c.green, blue = c.blue;
    CImageEditHelper::SetRgbHsb(red, green, blue, c.hue, c.saturation, c.lightness);
    EXPECT_EQ(Gdiplus::Color(0, red, green, blue).GetValue(), c.after)
        << std::hex << Gdiplus::Color(0, red, green, blue).GetValue() << " for " << c.after;
  }
}

// The fast function for whole pictures gives the same results as the steps for single pixels.
TEST(ImageEditHelper, WholePicturesLikeSinglePixels) {
  const SharedPixels picture = Noise(97, 301);
  // No case sets hue or lightness, which is why the loop below passes 0 for them.
  const Values cases[] = {{30}, {0, 70}, {-20, -40, {10, -30, 60}}, {25, 60, {-5, 0, 5}, 0, 45}, {0, 0, {}, 0, -80}};
  for (const Values& v : cases) {
    const Bitmap bitmap(picture);
    CImageEditHelper helper;
    helper.SetGrayAverage(CImageEditHelper::CalImageGrayAverage(&bitmap));
    const SharedPixels result = Adjusted(picture, v);
    for (size_t i = 0; i < picture->words.size(); ++i) {
      const Gdiplus::Color colour(picture->words[i]);
      BYTE pixel[] = {colour.GetBlue(), colour.GetGreen(), colour.GetRed()};
      // Must run before the other two steps, as in TotalImageAdjustment. The array starts with
      // blue, while the function takes red first.
      if (v.saturation) CImageEditHelper::SetRgbHsb(pixel[2], pixel[1], pixel[0], 0, v.saturation, 0);
      helper.SetBrightnessAndContrast(pixel, v.brightness, v.contrast);
      helper.SetRGBChannel(pixel, v.channels);
      ASSERT_EQ(result->words[i], Gdiplus::Color(colour.GetAlpha(), pixel[2], pixel[1], pixel[0]).GetValue()) << i;
    }
  }
}

TEST(ImageEditHelper, DefinitionLikeItsFormula) {
  const struct {
    CSize size;
    // The sizes sit around the limits: 6 x 6 and 8 x 6 are too small to smooth, and 7 x 7 has a
    // single pixel with the full window. For sharpening, 2 x 2 has no inner pixel and 3 x 3 has
    // one.
    int definition;
  } cases[] = {{{6, 6}, 0},     {{7, 7}, 0},   {{8, 6}, 50},  {{11, 9}, 0},    {{40, 300}, 0},
               {{40, 300}, 63}, {{2, 2}, 200}, {{3, 3}, 200}, {{40, 300}, 150}};
  for (const auto& c : cases) {
    const SharedPixels picture = Noise(c.size.cx, c.size.cy);
    const SharedPixels result = Adjusted(picture, {.definition = c.definition});
    for (int y = 0; y < c.size.cy; ++y) {
      for (int x = 0; x < c.size.cx; ++x) {
        for (int part = 0; part < 3; ++part)
          ASSERT_EQ(Part(*result, x, y, part), Filtered(*picture, x, y, part, c.definition))
              << c.size.cx << " x " << c.size.cy << ", " << c.definition << " at " << x << ", " << y;
        ASSERT_EQ(result->Row(y)[x] >> 24, picture->Row(y)[x] >> 24);
      }
    }
  }
}

TEST(ImageEditHelper, NeutralValuesTouchNothing) {
  const SharedPixels picture = Noise(20, 20);
  // Compares the pointers, not the pixels.
  EXPECT_EQ(Adjusted(picture, {}), picture) << "there is a copy now";
}

TEST(ImageEditHelper, TheNextResultTakesTheMemoryOfTheFormer) {
  const Bitmap picture(Noise(20, 20));
  Bitmap result(picture);
  const auto adjust = [&](int brightness) {
    CImageEditHelper().TotalImageAdjustment(picture, &result, brightness, 0, nullptr, 0, 0, 0, 100);
    // A raw pointer adds no owner, so the pixels are not shared through it when the next call
    // writes.
    return result.GetPixels().get();
  };
  const Pixels* const first = adjust(30);
  EXPECT_EQ(adjust(60), first);
  // The same memory must now hold exactly what a fresh bitmap gets, with nothing left from
  // brightness 30.
  EXPECT_EQ(first->words, Adjusted(picture.GetPixels(), {60})->words);
}

TEST(ImageEditHelper, Grey) {
  EXPECT_EQ(CImageEditHelper::GetGrayFromRGB(255, 0, 0), 76);
  EXPECT_EQ(CImageEditHelper::GetGrayFromRGB(0, 255, 0), 150);
  EXPECT_EQ(CImageEditHelper::GetGrayFromRGB(0, 0, 255), 29);
  // The second pixel is half transparent, and has to come out opaque.
  const Bitmap source(MakePicture(2, 1, {0xFFFF0000, Grey(7)}));
  Bitmap target(2, 1, Gdiplus::PixelFormat8bppIndexed);
  CImageEditHelper::CopyBmpToGray(&source, &target);
  EXPECT_EQ(target.GetPixels()->words, (std::vector<uint32_t>{0xFF4C4C4C, 0xFF070707}));
}

TEST(ImageEditHelper, TheExtensionIsTheFormat) {
  const TestFolder folder;
  const Bitmap bitmap(MakePicture(8, 8, 0xFF204060));
  const struct {
    const wchar_t* name;
    std::string_view begin;
  } cases[] = {{L"a.JPEG", "\xFF\xD8"},
               {L"a.b.jpg", "\xFF\xD8"},
               {L"a.Png", "\x89PNG"},
               {L"a.bmp", "BM"},
               {L"a.gif", "GIF8"},
               {L"a.tif", ""},
               {L"a", ""}};
  for (const auto& c : cases) {
    EXPECT_EQ(CImageEditHelper::SaveImage(&bitmap, folder / c.name), !c.begin.empty()) << c.name;
    // Checks the first bytes of the file, so a right name with the wrong format inside fails.
    EXPECT_EQ(folder.Read(c.name).substr(0, c.begin.size()), c.begin) << c.name;
  }
  EXPECT_EQ(CImageEditHelper::SaveImage(nullptr, folder / L"b.png"), 0);

  // An existing file shows whether a failed save leaves the old content alone.
  folder.Write(L"old.png", "old");
  FailFromWrite(1);
  EXPECT_EQ(CImageEditHelper::SaveImage(&bitmap, folder / L"old.png"), 0);
  FailFromWrite(0);
  EXPECT_EQ(folder.Read(L"old.png"), "old");
}
