/*
 * Scales in two stages. Qt averages the picture down on each side that shrinks; two cubic passes
 * then stretch it if a side is still too short. The stages hand on QImages, which may still point
 * into the caller's pixels, until Scale copies the rows into a new Pixels. Mixing needs colours
 * multiplied by alpha, so plain pictures with transparency are converted first, and Scale restores
 * the form of the input at the end.
 */
#include "platform/picture/scale.h"

#include <QImage>

#include <algorithm>
#include <cmath>

namespace {

using Parts = float __attribute__((vector_size(16)));  // blue, green, red, alpha
using Bytes = uint8_t __attribute__((vector_size(4)));

Parts Load(uint32_t word) {
  Bytes bytes;
  std::memcpy(&bytes, &word, sizeof(word));
  return __builtin_convertvector(bytes, Parts);
}

// No colour may exceed alpha, since the colours are multiplied by it.
uint32_t Store(Parts parts) {
  // Adding 0.5 makes the cast round: 127.6 becomes 128.1, then 128. The clamp must come first,
  // since cubic weights can push a sum below 0 or above 255, where the cast would go wrong.
  const float alpha = std::clamp(parts[3] + 0.5f, 0.0f, 255.0f);
  uint32_t word = static_cast<uint32_t>(alpha) << 24;
  for (int i = 0; i < 3; ++i) word |= static_cast<uint32_t>(std::clamp(parts[i] + 0.5f, 0.0f, alpha)) << 8 * i;
  return word;
}

// The four neighbours from which a pixel is mixed, and the weight of each.
struct Taps {
  int at[4];
  float weights[4];
};

// Pixel centres lie at half steps, hence the two 0.5. From 2 to 8 pixels, pixel 0 has its middle
// at -0.375 and taps -2 to 1, which clamp to 0, 0, 0, 1. The four weights add up to 1, so even
// areas keep their colour. With equal lengths, the middle falls on a pixel, which gets weight 1,
// and the pass merely copies.
std::vector<Taps> CubicTaps(int from, int to) {
  const auto weight = [](float x) {
    x = std::abs(x);
    return x < 1 ? (1.5f * x - 2.5f) * x * x + 1 : ((2.5f - 0.5f * x) * x - 4) * x + 2;
  };
  std::vector<Taps> taps(static_cast<size_t>(to));
  for (int i = 0; i < to; ++i) {
    const float middle = (static_cast<float>(i) + 0.5f) * static_cast<float>(from) / static_cast<float>(to) - 0.5f;
    const int first = static_cast<int>(std::floor(middle)) - 1;
    for (int k = 0; k < 4; ++k) {
      taps[i].at[k] = std::clamp(first + k, 0, from - 1);
      taps[i].weights[k] = weight(middle - static_cast<float>(first + k));
    }
  }
  return taps;
}

// Makes the rows longer and turns them into columns. Two calls enlarge both sides.
QImage EnlargeAndTurn(const QImage& image, int length) {
  QImage result(image.height(), length, image.format());
  const std::vector<Taps> taps = CubicTaps(image.width(), length);
  auto* words = reinterpret_cast<uint32_t*>(result.bits());
  const ptrdiff_t stride = result.bytesPerLine() / 4;
  std::vector<Parts> row(static_cast<size_t>(image.width()));
  for (int y = 0; y < image.height(); ++y) {
    const auto* line = reinterpret_cast<const uint32_t*>(image.constScanLine(y));
    // Converted once per row, since several results share each source pixel.
    std::transform(line, line + image.width(), row.begin(), Load);
    for (int x = 0; x < length; ++x) {
      const Taps& t = taps[x];
      words[x * stride + y] = Store(row[t.at[0]] * t.weights[0] + row[t.at[1]] * t.weights[1] +
                                    row[t.at[2]] * t.weights[2] + row[t.at[3]] * t.weights[3]);
    }
  }
  return result;
}

bool IsOpaque(const QImage& image) {
  for (int y = 0; y < image.height(); ++y) {
    const auto* row = reinterpret_cast<const uint32_t*>(image.constScanLine(y));
    // The colour bits start as 0 and stay so; a single alpha below 0xFF clears a bit at the top.
    uint32_t all = 0xFF000000;
    for (int x = 0; x < image.width(); ++x) all &= row[x];
    if (all != 0xFF000000) return false;
  }
  return true;
}

// Copies nothing: the image points into the picture, which must outlive it. Rows are a full
// picture width apart, so a part of {1, 1, 8, 8} in a picture 9 wide has 7 pixels a row, but steps
// by 36 bytes.
QImage Wrap(const Pixels& picture, const CRect& part, QImage::Format format) {
  return QImage(reinterpret_cast<const uchar*>(picture.Row(part.top) + part.left), part.Width(), part.Height(),
                picture.width * qsizetype{4}, format);
}

QImage Average(const QImage& image, CSize size) {
  return image.scaled(std::min<int>(size.cx, image.width()), std::min<int>(size.cy, image.height()),
                      Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
}

// Colours must be multiplied by alpha before they are mixed. That is slow, and opaque photos do not need it. So we
// first scale without; if the result is opaque, the picture was opaque, too.
QImage Average(const Pixels& picture, const CRect& part, CSize size) {
  if (!picture.alpha) return Average(Wrap(picture, part, QImage::Format_RGB32), size);
  QImage result = Average(Wrap(picture, part, QImage::Format_ARGB32_Premultiplied), size);
  if (picture.premultiplied || IsOpaque(result)) return result;
  // Here a transparent white pixel turns into 0 before mixing, so it fades a red neighbour without
  // making it pink.
  return Average(Wrap(picture, part, QImage::Format_ARGB32).convertToFormat(result.format()), size);
}

QImage Smooth(const Pixels& picture, const CRect& part, CSize size) {
  QImage image = Average(picture, part, size);
  const bool larger = image.width() < size.cx || image.height() < size.cy;
  // From 10 x 10 to 3 x 40, Average gives 3 x 10. The first pass turns that into 10 x 3, the
  // second into 3 x 40. Both are needed even if one side already fits, or the result would stay
  // turned.
  return larger ? EnlargeAndTurn(EnlargeAndTurn(image, size.cx), size.cy) : image;
}

}  // namespace

Pixels Scale(const Pixels& picture, const CRect& part, CSize size, bool smooth) {
  const QImage::Format format = picture.premultiplied ? QImage::Format_ARGB32_Premultiplied : QImage::Format_ARGB32;
  const QImage scaled = smooth ? Smooth(picture, part, size).convertToFormat(format)
                               : Wrap(picture, part, format).scaled(size.cx, size.cy);
  Pixels result{size.cx, size.cy, picture.depth, picture.alpha, picture.premultiplied};
  result.Reserve();
  for (int y = 0; y < size.cy; ++y) {
    const auto* row = reinterpret_cast<const uint32_t*>(scaled.constScanLine(y));
    // Appends, so this relies on Reserve leaving the words empty.
    result.words.insert(result.words.end(), row, row + size.cx);
  }
  return result;
}
