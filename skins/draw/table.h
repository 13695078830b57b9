#pragma once

#include <QMap>
#include <QSize>
#include <QString>
#include <vector>

namespace draw {

// One line of a table. Every fault that is found in it, by us or by the caller, names the file, the line
// and its first cell.
class Row {
 public:
  QString operator[](const QString& column) const;  // "" where the table has "-" or nothing
  int Number(const QString& column) const;
  QSize Size(const QString& column) const;  // "64x24"; an empty QSize where the table has "-"
  [[noreturn]] void Fail(const QString& what) const;
  int Line() const { return line_; }  // of the file

 private:
  friend std::vector<Row> ReadTable(const QString& file);

  QString place_;
  int line_ = 0;
  QMap<QString, QString> cells_;
};

// Reads a table as a person writes it: the first line names the columns, and two blanks or more stand between
// two cells. Empty lines and lines that begin with "#" are remarks.
//
//   number     size   drawing   ground
//   7102       12x12  arrow     -
//   9251       34x30  close     sky
std::vector<Row> ReadTable(const QString& file);

}  // namespace draw
