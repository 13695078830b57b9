/*
 * Builds the file in memory: a header, an entry with length and position for each picture, then
 * the bitmaps in the same order. The entries come first, so BitmapLength must agree exactly with
 * what WriteBitmap writes later.
 */
#include "skins/draw/icon_file.h"

#include <QDataStream>
#include <QIODevice>

#include "skins/draw/file.h"

namespace draw {
namespace {

constexpr int kFileHeader = 6, kEntry = 16, kBitmapHeader = 40;

// One bit for each pixel, filled up to whole groups of 4 bytes: a width of 48 takes 8 bytes.
int MaskStride(int width) {
  return (width + 31) / 32 * 4;
}

int BitmapLength(const QImage& picture) {
  // For 16 x 16 this is 40 + 16 * (64 + 4) = 1128.
  return kBitmapHeader + picture.height() * (picture.width() * 4 + MaskStride(picture.width()));
}

// Writes a bitmap without file header: the colours with alpha, and an unused mask that the format requires.
void WriteBitmap(QDataStream& out, const QImage& picture) {
  const qint32 width = picture.width(), height = picture.height();
  // The height counts colours and mask, so it is doubled. These fields take 16 bytes and the zeros
  // below 24, together kBitmapHeader.
  out << quint32(kBitmapHeader) << width << height * 2 << quint16(1) << quint16(32);
  for (int i = 0; i < 6; ++i) out << quint32(0);
  // Bitmaps store the bottom row first.
  const QImage rows = picture.convertToFormat(QImage::Format_ARGB32).mirrored();
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) out << quint32(rows.pixel(x, y));
  for (int i = 0; i < height * MaskStride(width); ++i) out << quint8(0);
}

void WriteAll(const std::vector<QImage>& pictures, quint16 kind, QPoint tip, const QString& file) {
  QByteArray bytes;
  QDataStream out(&bytes, QIODevice::WriteOnly);
  out.setByteOrder(QDataStream::LittleEndian);
  out << quint16(0) << kind << quint16(pictures.size());
  // Behind all entries: with two pictures the first bitmap starts at 6 + 2 * 16 = 38.
  int place = kFileHeader + kEntry * int(pictures.size());
  for (const QImage& picture : pictures) {
    out << quint8(picture.width()) << quint8(picture.height()) << quint8(0) << quint8(0);  // 256 is written as 0
    // The same 4 bytes hold planes and bits per pixel in an icon, but the tip's position in a
    // cursor.
    if (kind == 1) out << quint16(1) << quint16(32);
    if (kind == 2) out << quint16(tip.x()) << quint16(tip.y());
    out << quint32(BitmapLength(picture)) << quint32(place);
    place += BitmapLength(picture);
  }
  for (const QImage& picture : pictures) WriteBitmap(out, picture);
  WriteFile(file, bytes);
}

}  // namespace

void WriteIcon(const std::vector<QImage>& sizes, const QString& file) {
  WriteAll(sizes, 1, {}, file);
}

void WriteCursor(const QImage& picture, QPoint tip, const QString& file) {
  WriteAll({picture}, 2, tip, file);
}

}  // namespace draw
