#include "platform/picture/orientation.h"

#include <QBuffer>
#include <QImageReader>
#include <string>

#include "platform/files/files.h"

Gdiplus::RotateFlipType GetUprightTurn(const wchar_t* path) {
  using namespace Gdiplus;
  // Qt's numbers are sums: 1 mirrors from left to right, 2 from top to bottom, 4 then turns clockwise.
  constexpr RotateFlipType turns[] = {RotateNoneFlipNone, RotateNoneFlipX, Rotate180FlipX, Rotate180FlipNone,
                                      Rotate90FlipNone,   Rotate270FlipX,  Rotate90FlipX,  Rotate270FlipNone};
  std::string bytes;
  ReadWholeFile(path, bytes);  // the whole file, since Qt also looks for the pixels, and long metadata may precede them
  QByteArray photo = QByteArray::fromRawData(bytes.data(), static_cast<qsizetype>(bytes.size()));
  QBuffer file(&photo);
  QImageReader reader(&file, "jpeg");
  reader.setAutoDetectImageFormat(false);
  return reader.canRead() ? turns[reader.transformation()] : RotateNoneFlipNone;
}

SharedPixels GetUprightPicture(const wchar_t* path) {
  const SharedPixels stored = GetFilePicture(path);
  const Gdiplus::RotateFlipType turn = GetUprightTurn(path);
  if (!stored || turn == Gdiplus::RotateNoneFlipNone) return stored;
  Gdiplus::Bitmap upright(stored);
  upright.RotateFlip(turn);
  return upright.GetPixels();
}
