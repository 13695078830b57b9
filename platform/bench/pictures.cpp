/*
 * Compares writing and reading PNG, the size of the result and halftone scaling with what QImage
 * does. Two generated pictures, one grainy and one mostly flat, are globals shared by the
 * benchmarks. They are defined before the Lines objects, whose constructors already encode them,
 * and globals of one file are initialised in that order.
 */
#include <QBuffer>
#include <QImage>

#include <cmath>
#include <random>

#include "platform/gdi/dc.h"
#include "platform/picture/codec.h"
#include "platform/picture/image.h"
#include "platform/testing/bench.h"

namespace {

constexpr int kWidth = 1080, kHeight = 1920;

SharedPixels Make(const std::function<uint32_t(int x, int y)>& pixel) {
  auto picture = std::make_shared<Pixels>(Pixels{kWidth, kHeight, 24});
  for (int y = 0; y < kHeight; ++y) {
    // Pixels are appended row by row without padding, which is the layout that Wrap relies on.
    for (int x = 0; x < kWidth; ++x) picture->words.push_back(0xFF000000 | pixel(x, y));
  }
  return picture;
}

// Soft shapes with the grain of a camera: about 4 MB as PNG.
SharedPixels Photo() {
  // The fixed seed gives the same grain, and so the same amount of work, in every run.
  std::minstd_rand random(1);
  return Make([&](int x, int y) {
    uint32_t word = 0;
    for (int part = 0; part < 3; ++part) {
      const double wave = std::sin(x / (90.0 + 40 * part)) * std::cos(y / (130.0 - 20 * part));
      // The wave lies between -1 and 1 and the grain between 0 and 6, so a part stays within 27 to
      // 233 and never spills into the next byte.
      word |= static_cast<uint32_t>(127 + 100 * wave + random() % 7) << 8 * part;
    }
    return word;
  });
}

// A phone screen: bars, and icons with a gradient.
SharedPixels Flat() {
  return Make([](int x, int y) {
    if (y < 60 || y > 1700) return 0x202830u;
    // Each 270 x 300 tile holds one icon of 191 x 191 pixels, 40 from its left and 60 from its
    // top. The width of 1080 gives four columns.
    const int inX = x % 270 - 40, inY = y % 300 - 60;
    if (inX < 0 || inX > 190 || inY < 0 || inY > 190) return 0xE8ECF0u;
    return 0x3060A0u + static_cast<uint32_t>(inY / 4) + static_cast<uint32_t>(x / 270) * 0x300000;
  });
}

// The QImage refers to the words without copying them, so the picture must outlive it.
QImage Wrap(const Pixels& picture) {
  return QImage(reinterpret_cast<const uchar*>(picture.words.data()), picture.width, picture.height,
                QImage::Format_RGB32);
}

// For PNG, Qt takes quality 0 as the smallest file and -1 as its default.
QByteArray Saved(const QImage& image, int quality = -1) {
  QByteArray bytes;
  QBuffer buffer(&bytes);
  image.save(&buffer, "PNG", quality);
  return bytes;
}

struct Lines {
  Lines(const char* kind, const SharedPixels& picture)
      : file(EncodePicture(*picture, PictureKind::kPng)),
        write((std::string("write a PNG: ") + kind).c_str(), [picture] { EncodePicture(*picture, PictureKind::kPng); },
              "QImage::save", [picture] { Saved(Wrap(*picture)); }),
        read((std::string("read a PNG: ") + kind).c_str(),
             [this] {
               DecodePicture({reinterpret_cast<const BYTE*>(file.data()), file.size()});
             },
             "QImage::load",
             [this] { QImage::fromData(reinterpret_cast<const uchar*>(file.data()), static_cast<int>(file.size())); }),
        length((std::string("length of a small PNG: ") + kind).c_str(),
               [picture] { return EncodePicture(*picture, PictureKind::kPng, Effort::kSmall).size(); },
               "QImage::save, as small as it can",
               [picture] { return static_cast<size_t>(Saved(Wrap(*picture), 0).size()); }) {}

  // Declared before the benchmarks, so it is filled before they are built. The reading lambdas
  // hold `this`, so a Lines object must stay where it was constructed.
  const std::string file;
  const Bench write, read;
  const BenchLength length;
};

const SharedPixels photo = Photo(), flat = Flat();
const Lines photoLines("photo, 1080 x 1920", photo), flatLines("flat, 1080 x 1920", flat);

CImage Canvas(int width, int height) {
  CImage canvas;
  canvas.Create(width, height, 24);
  return canvas;
}

CImage source = Canvas(kWidth, kHeight), target = Canvas(243, 432);

const Bench scale(
    "StretchBlt, halftone, to 243 x 432",
    [] {
      const HDC dc = target.GetDC();
      SetStretchBltMode(dc, HALFTONE);
      ::StretchBlt(dc, 0, 0, 243, 432, source.GetDC(), 0, 0, kWidth, kHeight, SRCCOPY);
      source.ReleaseDC(), target.ReleaseDC();
    },
    "QImage::scaled", [] { (void)Wrap(*photo).scaled(243, 432, Qt::IgnoreAspectRatio, Qt::SmoothTransformation); });

}  // namespace
