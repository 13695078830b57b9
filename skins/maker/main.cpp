// Paints a table of pictures:  paint_pictures TABLE PALETTE OUT DRAWINGS...
//
// Writes into the folder OUT: the pictures; pictures.rc, which embeds them; palette.txt, the colours for programs; and
// look.xml, if there is one beside the table, with its {colours} filled in. OUT.png is the contact sheet. If several
// folders DRAWINGS have a drawing, the first one is used.
#include <QDir>
#include <QFile>
#include <set>

#include "skins/draw/fault.h"
#include "skins/draw/file.h"
#include "skins/draw/picture.h"
#include "skins/draw/run.h"
#include "skins/maker/painter.h"
#include "skins/maker/sheet.h"

namespace {

QString Numbers(QColor colour) {
  return QString("%1,%2,%3").arg(colour.red()).arg(colour.green()).arg(colour.blue());
}

void WritePalette(const draw::Palette& palette, const QString& file) {
  QString text;
  for (const QString& name : palette.Names()) text += name + " " + Numbers(palette[name]) + "\n";
  draw::WriteFile(file, text.toUtf8());
}

void WriteLook(const QString& model, const draw::Palette& palette, const QString& file) {
  QFile in(model);
  if (!in.open(QIODevice::ReadOnly)) return;
  QString text = QString::fromUtf8(in.readAll());
  for (const QString& name : palette.Names()) text.replace("{" + name + "}", Numbers(palette[name]));
  if (text.contains('{')) throw draw::Fault(model + ": no colour " + text.section('{', 1).section('}', 0, 0));
  draw::WriteFile(file, text.toUtf8());
}

void Paint(const QStringList& words) {
  if (words.size() < 4) throw draw::Fault("usage: paint_pictures TABLE PALETTE OUT DRAWINGS...");
  const QString table = words[0], out = QFileInfo(words[2]).absoluteFilePath();
  const draw::Palette palette(words[1]);
  const std::vector<Piece> pieces = ReadPieces(table);
  PicturePainter painter(palette, words.mid(3));
  QDir().mkpath(out);
  QString script;
  for (const Piece& piece : pieces) {
    painter.Paint(piece);
    painter.Write(piece, out);
    for (int number : std::set<int>(piece.numbers.begin(), piece.numbers.end()))
      script += QString("%1 %2 \"%3/%4\"\n").arg(number).arg(piece.type, out, FileName(piece, number));
  }
  draw::WriteFile(out + "/pictures.rc", script.toUtf8());
  WritePalette(palette, out + "/palette.txt");
  WriteLook(QFileInfo(table).path() + "/look.xml", palette, out + "/look.xml");
  draw::WritePng(PaintSheet(pieces, painter, QFileInfo(out).fileName()), out + ".png");
}

}  // namespace

int main(int argc, char** argv) {
  return draw::Run(argc, argv, Paint);
}
