/*
 * Splits a text table into rows that map column names to cells, and reads single cells as text,
 * numbers or sizes. A row gets its place in the file before its cells are filled in, so that a
 * failure found much later, by code that only holds the row, can still say where it belongs.
 */
#include "skins/draw/table.h"

#include <QFile>
#include <QRegularExpression>

#include "skins/draw/fault.h"

namespace draw {

QString Row::operator[](const QString& column) const {
  const QString cell = cells_.value(column);
  return cell == "-" ? QString() : cell;
}

int Row::Number(const QString& column) const {
  bool good = false;
  const int number = (*this)[column].toInt(&good);
  // An empty cell or "-" ends here too, because an empty text is no number.
  if (!good) Fail(QString("%1 should be a number, and not \"%2\"").arg(column, (*this)[column]));
  return number;
}

QSize Row::Size(const QString& column) const {
  const QString cell = (*this)[column];
  if (cell.isEmpty()) return {};
  static const QRegularExpression form("^(\\d{1,5})x(\\d{1,5})$");
  const auto found = form.match(cell);
  if (!found.hasMatch()) Fail(QString("%1 should look like 64x24, and not like \"%2\"").arg(column, cell));
  return {found.captured(1).toInt(), found.captured(2).toInt()};
}

void Row::Fail(const QString& what) const {
  throw Fault(place_ + what);
}

std::vector<Row> ReadTable(const QString& file) {
  QFile in(file);
  if (!in.open(QIODevice::ReadOnly)) throw Fault(file + ": cannot be read");
  static const QRegularExpression gap("\\s{2,}");
  QStringList columns;
  std::vector<Row> rows;
  int line = 0;
  for (const QString& text : QString::fromUtf8(in.readAll()).split('\n')) {
    ++line;
    if (text.trimmed().isEmpty() || text.startsWith('#')) continue;
    // Single blanks stay inside a cell: "7 8  22x22" gives "7 8" and "22x22".
    const QStringList cells = text.trimmed().split(gap);
    if (columns.isEmpty()) {
      columns = cells;
      continue;
    }
    Row row;
    row.line_ = line;
    row.place_ = QString("%1:%2: ").arg(file).arg(line);
    // More cells than columns would read past the end of the column names. Fewer are fine: the
    // missing ones read as empty.
    if (cells.size() > columns.size())
      row.Fail(QString("%1 cells, but %2 columns").arg(cells.size()).arg(columns.size()));
    for (int i = 0; i < cells.size(); ++i) row.cells_[columns[i]] = cells[i];
    row.place_ += cells[0] + ": ";
    rows.push_back(row);
  }
  return rows;
}

}  // namespace draw
