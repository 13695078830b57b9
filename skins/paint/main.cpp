// Paints a table of pictures:  paint_pictures TABLE PALETTE OUT DRAWINGS...
//
// OUT gets the pictures, pictures.rc with one line for each, palette.txt with the colours for programs, and beside OUT
// lies the contact sheet. Drawings are looked for in the first folder first.
#include <QDir>
#include <QFile>
#include <QGuiApplication>
#include <cstdio>
#include <set>

#include "skins/draw/fault.h"
#include "skins/draw/picture.h"
#include "skins/paint/painter.h"
#include "skins/paint/sheet.h"

namespace {

void WriteText(const QString& file, const QString& text) {
  QFile out(file);
  if (!out.open(QIODevice::WriteOnly) || out.write(text.toUtf8()) < 0) throw draw::Fault(file + ": cannot be written");
}

QString PaletteText(const draw::Palette& palette) {
  QString text;
  for (const QString& name : palette.Names()) {
    const QColor colour = palette[name];
    text += QString("%1 %2,%3,%4\n").arg(name).arg(colour.red()).arg(colour.green()).arg(colour.blue());
  }
  return text;
}

void Paint(const QStringList& words) {
  const QString table = words[1], out = words[3];
  const draw::Palette palette(words[2]);
  const std::vector<Piece> pieces = ReadPieces(table);
  PicturePainter painter(palette, words.mid(4));
  QDir().mkpath(out);
  QString script;
  for (const Piece& piece : pieces) {
    painter.Paint(piece);
    painter.Write(piece, out);
    for (int number : std::set<int>(piece.numbers.begin(), piece.numbers.end()))
      script += QString("%1 %2 \"%3\"\n").arg(number).arg(piece.type, FileName(piece, number));
  }
  WriteText(out + "/pictures.rc", script);
  WriteText(out + "/palette.txt", PaletteText(palette));
  draw::WritePng(PaintSheet(pieces, painter, QFileInfo(out).fileName()), out + ".png");
}

}  // namespace

int main(int argc, char** argv) try {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QGuiApplication application(argc, argv);
  if (argc < 5) throw draw::Fault("usage: paint_pictures TABLE PALETTE OUT DRAWINGS...");
  Paint(application.arguments());
  return 0;
} catch (const draw::Fault& fault) {
  std::fprintf(stderr, "%s\n", fault.what());
  return 1;
}
