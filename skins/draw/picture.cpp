/*
 * Covers the way from a deep canvas to a finished file: a drawing surface with 16 bits a channel,
 * the reduction to 8 bits, encoding in memory, and writing. PNG files go through the general
 * encoder, which turns a failure into a Fault. Beside that path, a glyph of the icon font becomes
 * a scaled outline, and the opacity of a shape becomes a blurred shadow. The functions share no
 * state.
 */
#include "skins/draw/picture.h"

#include <QBuffer>
#include <QFont>
#include <QFontInfo>
#include <QFontMetricsF>
#include <QTransform>
#include <cmath>
#include <random>
#include <vector>

#include "skins/draw/fault.h"
#include "skins/draw/file.h"

namespace draw {
namespace {

using Plane = std::vector<float>;

// The weights of a bell curve; softness is twice its standard deviation.
std::vector<float> Bell(double softness) {
  const double deviation = softness / 2;
  // Beyond three deviations the curve is almost zero. A softness of 4 gives a deviation of 2, a
  // reach of 6 and 13 weights.
  const int reach = int(std::ceil(deviation * 3));
  std::vector<float> weights;
  double sum = 0;
  for (int i = -reach; i <= reach; ++i) {
    weights.push_back(float(std::exp(-i * i / (2 * deviation * deviation))));
    sum += weights.back();
  }
  // With a sum of about 1, the inside of a large shape keeps its opacity when blurred.
  for (float& weight : weights) weight = float(weight / sum);
  return weights;
}

// Blurs the rows of a plane and exchanges rows and columns, so that two calls blur both ways and restore the order.
Plane BlurAndTurn(const Plane& in, int width, int height, const std::vector<float>& weights) {
  const int reach = int(weights.size()) / 2;
  Plane out(in.size());
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      float sum = 0;
      // The range is cut at both ends of the row and the weights are not scaled up for it, so the
      // outside counts as transparent.
      for (int i = std::max(-reach, -x); i <= std::min(reach, width - 1 - x); ++i)
        sum += weights[i + reach] * in[y * width + x + i];
      out[x * height + y] = sum;
    }
  return out;
}

}  // namespace

QImage Canvas(QSize size) {
  QImage canvas(size, QImage::Format_RGBA64_Premultiplied);
  canvas.fill(Qt::transparent);
  return canvas;
}

QImage ToEightBits(const QImage& canvas) {
  // Undoes the premultiplication, so that rounding and noise work on the colour itself and not on
  // colour times alpha.
  const QImage deep = canvas.convertToFormat(QImage::Format_RGBA64);
  QImage picture(deep.size(), QImage::Format_ARGB32);
  std::minstd_rand generator(1);
  std::uniform_real_distribution<float> noise(0, 1);
  const auto step = [&](int value) {
    // One step of 8 bits is 257 steps of 16 bits. Values less than 8 away from a step are rounded
    // to it; others go up with a chance equal to their fraction. 19660 / 257 is about 76.5, so
    // about half of such pixels become 77 and the others 76.
    const int nearest = (value + 128) / 257;
    const bool exact = std::abs(value - nearest * 257) < 8;
    // Noise is drawn for exact values too, so the noise of a pixel does not depend on the colours
    // before it.
    const float spread = std::floor(value / 257.0f + noise(generator));
    return exact ? nearest : std::min(255, int(spread));
  };
  for (int y = 0; y < deep.height(); ++y) {
    const auto* from = reinterpret_cast<const QRgba64*>(deep.constScanLine(y));
    auto* to = reinterpret_cast<QRgb*>(picture.scanLine(y));
    for (int x = 0; x < deep.width(); ++x) {
      const int red = step(from[x].red()), green = step(from[x].green()), blue = step(from[x].blue());
      // Alpha is only rounded, without noise.
      to[x] = qRgba(red, green, blue, (from[x].alpha() + 128) / 257);
    }
  }
  return picture;
}

QByteArray Encode(const QImage& picture, const char* format, int quality) {
  QBuffer buffer;
  if (!picture.save(&buffer, format, quality)) throw Fault(QString("a picture cannot be encoded as ") + format);
  return buffer.data();
}

void WritePng(const QImage& picture, const QString& file, Alpha alpha) {
  const auto format = alpha == Alpha::kKeep ? QImage::Format_ARGB32 : QImage::Format_RGB888;
  WriteFile(file, Encode(picture.convertToFormat(format), "PNG"));
}

Pixels ToPixels(const QImage& picture) {
  const QImage plain = picture.convertToFormat(QImage::Format_ARGB32);
  const auto* words = reinterpret_cast<const uint32_t*>(plain.constBits());
  // Rows with 32 bits a pixel have no padding, so the whole image is one run of width times height
  // words.
  return {plain.width(), plain.height(), 32, true, false, {words, words + plain.sizeInBytes() / 4}};
}

QPainterPath Icon(const QString& name, double size) {
  constexpr int kUnits = 960;  // drawn large and then scaled down: keeps the font's exact curves
  QFont font("Material Icons");
  font.setPixelSize(kUnits);
  font.setHintingPreference(QFont::PreferNoHinting);
  if (!QFontInfo(font).exactMatch()) throw Fault("the font \"Material Icons\" is not installed");
  const QFontMetricsF metrics(font);
  // The font joins the letters of a known name into one square glyph. An unknown name stays a row
  // of letters, and its greater width gives it away.
  if (metrics.horizontalAdvance(name) > kUnits * 1.01) throw Fault("the icon font has no icon " + name);
  QPainterPath path;
  // The y of addText is the baseline, so it lies one descent above the lower edge of the square.
  path.addText(0, kUnits - metrics.descent(), font, name);
  return QTransform::fromScale(size / kUnits, size / kUnits).map(path);
}

QImage Shadow(const QImage& shape, double softness, QColor colour) {
  const QImage alpha = shape.convertToFormat(QImage::Format_Alpha8);
  const int width = alpha.width(), height = alpha.height();
  Plane plane(size_t(width) * height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) plane[y * width + x] = alpha.constScanLine(y)[x];
  // Without softness the deviation would be 0, and the bell curve would divide by it.
  if (softness > 0) {
    const std::vector<float> weights = Bell(softness);
    // The first call returns the plane turned, so the second one gets height and width exchanged.
    plane = BlurAndTurn(BlurAndTurn(plane, width, height, weights), height, width, weights);
  }
  QImage shadow(shape.size(), QImage::Format_ARGB32);
  for (int y = 0; y < height; ++y) {
    auto* line = reinterpret_cast<QRgb*>(shadow.scanLine(y));
    for (int x = 0; x < width; ++x)
      line[x] = qRgba(colour.red(), colour.green(), colour.blue(), int(std::lround(plane[y * width + x])));
  }
  return shadow;
}

}  // namespace draw
