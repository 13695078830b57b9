/*
 * Turns rows of the table into pictures and files. For each state of a row it renders the drawing,
 * checks the size, lays it on its ground if the kind needs one, and keeps the result by number.
 * Writing only reads these kept pictures, so a row must be painted before it is written, and a
 * ground picture before those that stand on it. The nine-patch frame is added on writing, so kept
 * pictures have none.
 */
#include "skins/maker/painter.h"

#include <QFileInfo>
#include <QPainter>

#include "platform/picture/nine_patch.h"
#include "skins/draw/fault.h"
#include "skins/draw/file.h"
#include "skins/draw/icon_file.h"
#include "skins/draw/picture.h"

namespace {

// Compares each pixel with the first one of its row, as only rows of a single colour can be
// stretched sideways without a visible change.
bool AllColumnsAlike(const QImage& picture) {
  for (int y = 0; y < picture.height(); ++y)
    for (int x = 1; x < picture.width(); ++x)
      if (picture.pixel(x, y) != picture.pixel(0, y)) return false;
  return true;
}

QImage Smaller(const QImage& picture, int size) {
  return picture.scaled(size, size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
}

// Draws the picture on the background. Fully transparent pixels stay transparent, unless `all` is set.
QImage LayOn(const QImage& background, const QImage& picture, bool all) {
  QImage result = background.convertToFormat(QImage::Format_ARGB32);
  {
    QPainter painter(&result);
    painter.drawImage(0, 0, picture);
  }
  // Only an alpha of exactly 0 is cleared. Half transparent pixels at soft edges keep their
  // mixture with the background.
  for (int y = 0; y < picture.height() && !all; ++y)
    for (int x = 0; x < picture.width(); ++x)
      if (!qAlpha(picture.pixel(x, y))) result.setPixel(x, y, 0);
  return result;
}

// Adds the nine-patch frame. Between its marks it repeats the colours of the picture's edges: programs also cut pieces
// out of these pictures, frame included.
QImage AddFrame(const QImage& picture, const CRect& grows) {
  constexpr QRgb kBlack = 0xff000000, kNearlyBlack = 0xff010101;  // looks like black, but is no mark
  const auto beside = [&](int x, int y) {
    // Positions in the frame are moved to the nearest pixel of the picture: (-1, -1) reads the
    // corner (0, 0).
    const QRgb colour = picture.pixel(std::clamp(x, 0, picture.width() - 1), std::clamp(y, 0, picture.height() - 1));
    return colour == kBlack ? kNearlyBlack : colour;
  };
  const SharedPixels marked = AddNinePatchFrame(draw::ToPixels(picture), grows, CRect());
  QImage framed(marked->width, marked->height, QImage::Format_ARGB32);
  for (int y = 0; y < marked->height; ++y)
    for (int x = 0; x < marked->width; ++x) {
      const QRgb colour = marked->Row(y)[x];
      // Marks are not zero and stay. For a zero pixel inside the frame, the pixel "beside" is the
      // same one of the picture, so only the frame gets new colours.
      framed.setPixel(x, y, colour ? colour : beside(x - 1, y - 1));
    }
  return framed;
}

}  // namespace

QString PicturePainter::Find(const Piece& piece) const {
  for (const QString& folder : folders_) {
    const QString file = folder + "/" + piece.drawing + ".svg";
    if (QFileInfo::exists(file)) return file;
  }
  piece.row.Fail("there is no drawing " + piece.drawing);
}

QImage PicturePainter::Background(const Piece& piece, int state, QSize size) const {
  const QString below = piece.StateOf(piece.background, state);
  if (below.isEmpty()) piece.row.Fail("does not say on which colour it stands");
  // Colour names and texts like #4c63d9 give 0 in toInt, so any other value is the number of a
  // picture. It must have been painted already, which makes the order of the rows matter.
  if (below.toInt() && !pictures_.contains(below.toInt())) piece.row.Fail("stands on " + below + ", which comes later");
  if (below.toInt()) return Picture(below.toInt());
  QImage background(size, QImage::Format_ARGB32);
  background.fill(below.startsWith('#') ? QColor(below) : palette_[below]);
  return background;
}

// Faults of the drawing are thrown again through the row, which puts the place in the table before
// their text.
QImage PicturePainter::Draw(const QString& file, const Piece& piece, int state) const try {
  return draw::Drawing(file, palette_, piece.values, state).Render();
} catch (const draw::Fault& fault) {
  piece.row.Fail(fault.what());
}

QImage PicturePainter::PaintState(const Piece& piece, int state) const {
  QImage picture = Draw(Find(piece), piece, state);
  // The table's size counts the frame, the drawing does not: a framed piece of 22x22 needs a
  // drawing of 20x20.
  const QSize inner = piece.size - (piece.kind == Kind::kFramed ? QSize(2, 2) : QSize(0, 0));
  if (picture.size() != inner) piece.row.Fail(QString("is drawn %1x%2").arg(picture.width()).arg(picture.height()));
  if (piece.kind == Kind::kOpaque || piece.kind == Kind::kFramed) {
    const QImage background = Background(piece, state, inner);
    // Only a ground that is a picture can differ here, as a plain colour is filled in at the inner
    // size.
    if (background.size() != inner) piece.row.Fail("stands on a picture of another size");
    // An opaque piece shows the ground through its clear pixels, while a framed one keeps them
    // clear and uses the ground only for soft edges.
    picture = LayOn(background, picture, piece.kind == Kind::kOpaque);
  }
  if (piece.kind == Kind::kStretched && !AllColumnsAlike(picture))
    piece.row.Fail("is stretched, but has a detail along its long side");
  return picture;
}

void PicturePainter::Paint(const Piece& piece) {
  // The index of a number in its row is its state. If a number is repeated, the first state
  // counts.
  for (int state = 0; state < int(piece.numbers.size()); ++state)
    if (!pictures_.contains(piece.numbers[state])) pictures_[piece.numbers[state]] = PaintState(piece, state);
}

void PicturePainter::Write(const Piece& piece, const QString& folder) const {
  for (int number : piece.numbers) {
    const QImage picture = Picture(number);
    const QString file = folder + "/" + FileName(piece, number);
    const QStringList tip = piece.values.value("tip", "0,0").split(',');
    // FileName has already refused unknown types, so the last two branches get only PNG. The value
    // alpha=no is read just in the last one, and has no effect on framed pictures.
    if (piece.type == "CURSOR")
      draw::WriteCursor(picture, {tip[0].toInt(), tip[1].toInt()}, file);
    else if (piece.type == "ICON")
      draw::WriteIcon({picture, Smaller(picture, 48), Smaller(picture, 32), Smaller(picture, 16)}, file);
    else if (piece.type == "BITMAP")
      draw::WriteFile(file, draw::Encode(picture.convertToFormat(QImage::Format_RGB32), "BMP"));
    else if (piece.kind == Kind::kFramed)
      draw::WritePng(AddFrame(picture, piece.grows), file);
    else
      draw::WritePng(picture, file, piece.values.value("alpha") == "no" ? draw::Alpha::kDrop : draw::Alpha::kKeep);
  }
}

QString FileName(const Piece& piece, int number) {
  static const QMap<QString, QString> endings{{"PNG", "png"}, {"BITMAP", "bmp"}, {"CURSOR", "cur"}, {"ICON", "ico"}};
  if (!endings.contains(piece.type)) piece.row.Fail("there is no type " + piece.type);
  return QString("%1.%2").arg(number).arg(endings[piece.type]);
}
