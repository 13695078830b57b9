/*
 * Changes the colours of whole 32-bit pictures, and also makes grey copies, saves pictures and
 * converts them to PNG. TotalImageAdjustment is the main path: hue, saturation and lightness are
 * worked out pixel by pixel, then brightness, contrast and channels are looked up in tables, and
 * the definition filter comes last. The tables are filled by the same single-pixel steps that
 * callers can use directly. Those steps read grayAverage_, which must belong to the unchanged
 * picture.
 */
#include "controls/imageedit/image_edit_helper.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <utility>

#include "controls/base/vqt_image.h"
#include "controls/dialogs/zolt_message_box.h"
#include "controls/imageedit/definition.h"
#include "controls/imageedit/rows.h"
#include "controls/util/temp_image.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"
#include "platform/files/tree.h"

namespace controls {

namespace {

BYTE Clamp(int value) {
  return static_cast<BYTE>(std::clamp(value, 0, 255));
}

// `value` hundredths of the average, rounded down.
int Share(int value, int average) {
  // The double product can fall just below a whole number: 29 of 100 gives 28. Negative shares
  // move away from 0, so -30 of 127 is -39.
  return static_cast<int>(std::floor(value * 0.01 * average));
}

// The new value for each old value of blue, green and red.
using Tables = std::array<std::array<BYTE, 256>, 3>;

}  // namespace

// --- Adjustments

int CImageEditHelper::CalImageGrayAverage(const Gdiplus::Bitmap* bitmap) {
  const SharedPixels& pixels = bitmap->GetPixels();
  if (!pixels) return 0;
  // Ranges of rows can be summed in parallel, so each collects its own part and touches the atomic
  // total once.
  std::atomic<uint64_t> sum = 0;
  ForRows(0, pixels->height, [&](int first, int last) {
    uint64_t part = 0;
    // The weights add up to 1024, which the shift by 10 divides out again; 512 makes it round to
    // nearest.
    for (const uint32_t *word = pixels->Row(first), *end = pixels->Row(last); word < end; ++word)
      part += (306 * (*word >> 16 & 0xFF) + 601 * (*word >> 8 & 0xFF) + 117 * (*word & 0xFF) + 512) >> 10;
    sum += part;
  });
  return static_cast<int>(sum / pixels->words.size());
}

void CImageEditHelper::TotalImageAdjustment(const Gdiplus::Bitmap& picture, Gdiplus::Bitmap* result, int brightness,
                                            int contrast, const int* channels, int hue, int saturation, int lightness,
                                            int definition) {
  const bool recolour = hue || saturation || lightness, light = brightness || contrast;
  const bool balance = channels && (channels[0] || channels[1] || channels[2]);
  // Must come before any pixel is written, because `result` may be `picture` itself.
  if (light || balance) grayAverage_ = CalImageGrayAverage(&picture);

  Tables tables;
  // A part's new value depends only on its old value and the average, so 256 runs cover a picture
  // of any size. The first step clamps before the second one adds, so their order matters.
  for (int value = 0; value < 256; ++value) {
    BYTE pixel[3];
    std::fill_n(pixel, 3, static_cast<BYTE>(value));
    if (light) SetBrightnessAndContrast(pixel, brightness, contrast);
    if (balance) SetRGBChannel(pixel, channels);
    for (size_t i = 0; i < 3; ++i) tables[i][static_cast<size_t>(value)] = pixel[i];
  }

  Gdiplus::BitmapData data;
  if (!recolour && !light && !balance) {
    *result = picture;
  } else if (result->LockBits(nullptr, Gdiplus::ImageLockModeWrite, Gdiplus::PixelFormat32bppARGB, &data) ==
             Gdiplus::Ok) {
    const Pixels& pixels = *picture.GetPixels();
    const auto change = [&](uint32_t word) {
      const Gdiplus::Color colour(word);
      BYTE red = colour.GetRed(), green = colour.GetGreen(), blue = colour.GetBlue();
      if (recolour) SetRgbHsb(red, green, blue, hue, saturation, lightness);
      return Gdiplus::Color(0, tables[2][red], tables[1][green], tables[0][blue]).GetValue();
    };
    ForRows(0, static_cast<int>(data.Height), [&](int first, int last) {
      constexpr uint32_t kAlpha = 0xFF000000;
      auto* to = static_cast<uint32_t*>(data.Scan0) + ptrdiff_t{first} * data.Width;
      // The remembered pair starts as black with its real result, so a black first pixel needs no
      // special case.
      uint32_t before = 0, after = change(before);  // drawings have many equal pixels side by side
      for (const uint32_t *word = pixels.Row(first), *end = pixels.Row(last); word < end; ++word, ++to) {
        // Alpha is left out of the comparison: neighbours that differ in alpha alone share one
        // result.
        if ((*word ^ before) & ~kAlpha) after = change(before = *word);
        *to = (*word & kAlpha) | after;
      }
    });
    result->UnlockBits(&data);
  }
  DefinitionTreat(result, definition);
}

void CImageEditHelper::DefinitionTreat(Gdiplus::Bitmap* bitmap, int definition) {
  if (definition < 100) GaussSmooth(bitmap, definition);
  if (definition > 100) LaplacianSharp(bitmap, definition);
}

void CImageEditHelper::SetBrightnessAndContrast(BYTE* pixel, int brightness, int contrast) const {
  const int average = grayAverage_, offset = Share(brightness, average);
  // Grows steeply towards the top: 100 gives ceil(65536 / 156) - 256 = 165, and 254 gives 32512.
  // The range check also keeps 256 from making the divisor 0.
  const int strength =
      contrast >= 1 && contrast <= 254 ? static_cast<int>(std::ceil(65536.0 / (256 - contrast)) - 256) : contrast;
  for (int i = 0; i < 3; ++i) {
    int value = pixel[i];
    if (contrast >= 255) {
      value = value + offset < average ? 0 : 255;
    } else if (contrast > 0) {
      // Here brightness comes first and is spread too: with average 100, offset 20 and contrast
      // 100, 90 becomes 110, then 110 + 10 * 165 / 255 = 116.
      value += offset;
      value += (value - average) * strength / 255;
    } else if (contrast > -255) {
      // Here the old value is pulled towards the average before the offset is added: with average
      // 100 and contrast -100, 200 loses 39 and becomes 161.
      value += (value - average) * contrast / 255 + offset;
    } else {
      value = average + offset;
    }
    pixel[i] = Clamp(value);
  }
}

void CImageEditHelper::SetRGBChannel(BYTE* pixel, const int* channels) const {
  for (int i = 0; i < 3; ++i) pixel[i] = Clamp(pixel[i] + Share(channels[i], grayAverage_));
}

// Changes the largest, middle and smallest part; the hue decides which of them becomes red, green and blue.
void CImageEditHelper::SetRgbHsb(BYTE& red, BYTE& green, BYTE& blue, int hue, int saturation, int lightness) {
  const int r = red, g = green, b = blue;
  int high = std::max({r, g, b}), low = std::min({r, g, b}), middle = r + g + b - high - low;
  const int level = (high + low + 1) / 2, spread = high - low;
  int strength = 0, sector = 0;

  if (spread) {
    // The saturation, from 1 to 255. Since high and low differ, their sum is neither 0 nor 510,
    // and neither divisor can be 0.
    strength = spread * 255 / (level < 128 ? high + low : 510 - high - low);
    int angle = high == r   ? (g - b) * 60 / spread
                : high == g ? (b - r) * 60 / spread + 120
                            : (r - g) * 60 / spread + 240;
    if (angle < 0) angle += 360;
    if (hue) {
      angle += hue;
      // Corrects one turn only, so `hue` must stay within -360 to 360. Exactly 360 is kept: it
      // gives sector 6, which the default case treats like sector 0.
      angle += angle < 0 ? 360 : angle > 360 ? -360 : 0;
    }
    sector = angle / 60;
    if (hue) {
      const int inside = angle - 60 * sector, distance = level - 128;
      // Rebuilds the middle part for the new angle, while high and low stay. It rises in even
      // sectors and falls in odd ones: 90 degrees gives (30 * 255 + 30) / 60 = 128. Weak
      // saturation then pulls it towards 128, and the level towards white or black.
      middle = ((sector % 2 ? 60 - inside : inside) * 255 + 30) / 60;
      middle -= (255 - strength) * (middle - 128) / 255;
      if (distance > 0) middle += ((255 - middle) * distance + 64) / 128;
      if (distance < 0) middle += distance * middle / 128;
    }
    if (saturation) {
      // If the sum reaches 255, the factor stretches the colour to full saturation. Otherwise, as
      // for (200, 100, 50) with strength 153 and saturation 100, rest is 155 and factor 164, so
      // 200 gains 75 * 164 / 255 = 48.
      const int rest = strength + saturation >= 255 ? strength : 255 - saturation;
      const int factor = saturation < 0 ? saturation : 65025 / rest - 255;
      for (int* part : {&high, &middle, &low}) *part += (*part - level) * factor / 255;
    }
  }
  if (lightness) {
    for (int* part : {&high, &middle, &low}) *part += (lightness > 0 ? 255 - *part : *part) * lightness / 255;
  } else if (!strength) {
    return;
  }

  const auto write = [&](int newRed, int newGreen, int newBlue) {
    red = Clamp(newRed), green = Clamp(newGreen), blue = Clamp(newBlue);
  };
  switch (sector) {
    case 1:
      return write(middle, high, low);
    case 2:
      return write(low, high, middle);
    case 3:
      return write(low, middle, high);
    case 4:
      return write(middle, low, high);
    case 5:
      return write(high, low, middle);
    default:
      return write(high, middle, low);
  }
}

// --- Grey

BYTE CImageEditHelper::GetGrayFromRGB(BYTE red, BYTE green, BYTE blue) {
  // The weights add up to 1000, and 500 rounds to nearest: pure red gives 76745 / 1000 = 76.
  return static_cast<BYTE>((299 * red + 587 * green + 114 * blue + 500) / 1000);
}

void CImageEditHelper::CopyBmpToGray(const Gdiplus::Bitmap* source, Gdiplus::Bitmap* target) {
  Gdiplus::BitmapData data;
  // LockBits is tried last, so no early return leaves the target locked.
  if (!source || !target || source->GetWidth() != target->GetWidth() || source->GetHeight() != target->GetHeight() ||
      target->LockBits(nullptr, Gdiplus::ImageLockModeWrite, Gdiplus::PixelFormat32bppARGB, &data) != Gdiplus::Ok) {
    return;
  }
  const std::vector<uint32_t>& words = source->GetPixels()->words;
  std::transform(words.begin(), words.end(), static_cast<uint32_t*>(data.Scan0), [](uint32_t word) {
    const Gdiplus::Color colour(word);
    const BYTE gray = GetGrayFromRGB(colour.GetRed(), colour.GetGreen(), colour.GetBlue());
    return Gdiplus::Color(gray, gray, gray).GetValue();
  });
  target->UnlockBits(&data);
}

// --- Files

int CImageEditHelper::SaveImage(const Gdiplus::Bitmap* bitmap, const CString& path, Effort effort) {
  return bitmap && WritePicture(path, bitmap->GetPixels(), KindOfPictureName(path), effort);
}

int CImageEditHelper::CheckDiskFreeSpace(const CString& path) {
  return GetDiskFreeSpaceMB(path);
}

CString CImageEditHelper::Img2Png(const CString& source) {
  const CString path = MakeTempPath();
  VqtImage picture;
  SIZE size;
  // Both steps must succeed; a failure of either runs on to the message.
  if (picture.LoadUpright(source)) {
    picture.GetImageSize(&size);
    if (picture.SaveDefault(path, &size)) return path;
  }
  ::MessageBox(nullptr, L"后台转换图像失败！", GetMessageCaption(), MB_ICONERROR);
  return {};
}

}  // namespace controls
