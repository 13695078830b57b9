/*
 * Turns the rows of a picture table into pieces and stops at the first wrong one. The order of
 * reading matters: the growing area and the values for the drawing depend on the size and the
 * kind, which must be set before. Each piece keeps its row, so that later steps can report errors
 * with its place.
 */
#include "skins/maker/pieces.h"

#include <QSet>

namespace {

Kind ReadKind(const draw::Row& row) {
  static const QMap<QString, Kind> kinds{
      {"P", Kind::kPlain}, {"O", Kind::kOpaque}, {"S", Kind::kStretched}, {"F", Kind::kFramed}};
  if (!kinds.contains(row["kind"])) row.Fail("kind should be P, O, S or F");
  return kinds[row["kind"]];
}

// "12,8,12,8": these widths of the left, top, right and bottom edge keep their size. "-,8,-,8": the picture does not
// stretch across.
CRect ReadGrowing(const Piece& piece) {
  const QString keep = piece.row["keep"];
  if (keep.isEmpty()) return {};
  const QStringList edges = keep.split(',');
  if (edges.size() != 4) piece.row.Fail("keep should be left,top,right,bottom");
  const int frame = piece.kind == Kind::kFramed ? 2 : 0;
  const auto between = [&](int first, int length) -> std::pair<int, int> {
    // A dash at the left or top gives an empty range, and the opposite edge is then not read.
    if (edges[first] == "-") return {};
    // The edges count without the frame. For a framed width of 22 and edges of 9, the range goes
    // from 9 to 22 - 2 - 9 = 11.
    const int from = edges[first].toInt(), to = length - frame - edges[first + 2].toInt();
    if (from >= to) piece.row.Fail("nothing is left to grow between its edges");
    return {from, to};
  };
  const auto [left, right] = between(0, piece.size.width());
  const auto [top, bottom] = between(1, piece.size.height());
  return {left, top, right, bottom};
}

void ReadNumbers(Piece& piece) {
  for (const QString& word : piece.row["numbers"].split(' ')) {
    bool number = false;
    piece.numbers.push_back(word.toInt(&number));
    // A word that is no number is taken out of the list again and becomes the type. Of several
    // such words the last one counts.
    if (number) continue;
    piece.numbers.pop_back();
    piece.type = word;
  }
  if (piece.numbers.empty()) piece.row.Fail("the row has no number");
}

void ReadDrawing(Piece& piece) {
  const QStringList words = piece.row["drawing"].split(' ', Qt::SkipEmptyParts);
  if (words.isEmpty()) piece.row.Fail("has no drawing");
  piece.drawing = words[0];
  // The word "tip=3,4" sets the value tip to "3,4"; a word without "=" gets an empty value.
  for (const QString& word : words.mid(1)) piece.values[word.section('=', 0, 0)] = word.section('=', 1);
  const int frame = piece.kind == Kind::kFramed ? 2 : 0;
  // Set after the words of the row, so a row cannot replace the width and height that follow from
  // its size.
  piece.values["width"] = QString::number(piece.size.width() - frame);
  piece.values["height"] = QString::number(piece.size.height() - frame);
}

Piece ReadPiece(const draw::Row& row) {
  Piece piece;
  piece.row = row;
  ReadNumbers(piece);
  piece.name = row["name"];
  piece.size = row.Size("size");
  // Also refuses sizes such as 0x24, since a QSize is empty as soon as one side is 0.
  if (piece.size.isEmpty()) row.Fail("has no size");
  piece.kind = ReadKind(row);
  piece.grows = ReadGrowing(piece);
  if (piece.kind == Kind::kFramed && row["keep"].isEmpty()) row.Fail("is framed, but has no marks");
  ReadDrawing(piece);
  piece.background = row["ground"].split(' ', Qt::SkipEmptyParts);
  piece.caption = row["caption"].split(' ', Qt::SkipEmptyParts);
  piece.use = row.Size("use");
  return piece;
}

}  // namespace

QString Piece::StateOf(const QStringList& list, int state) const {
  // States beyond the end of the list use its last entry, so a single ground serves all states.
  return list.isEmpty() ? QString() : list[std::min<int>(state, list.size() - 1)];
}

std::vector<Piece> ReadPieces(const QString& table) {
  std::vector<Piece> pieces;
  QSet<int> taken;
  for (const draw::Row& row : draw::ReadTable(table)) {
    pieces.push_back(ReadPiece(row));
    // The set drops repeats within the row, which are allowed. Only a number from an earlier row
    // is refused.
    const QSet<int> numbers(pieces.back().numbers.begin(), pieces.back().numbers.end());
    for (int number : numbers)
      if (taken.contains(number)) row.Fail(QString("%1 is there already").arg(number));
    taken += numbers;
  }
  return pieces;
}
