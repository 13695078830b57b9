#pragma once

#include <QMap>
#include <QSize>
#include <QString>
#include <vector>

namespace draw {

// One line of a table. The text of each Fault names the file, the line and the first cell.
class Row {
 public:
  QString operator[](const QString& column) const;  // "" if the table has "-" or nothing
  int Number(const QString& column) const;
  QSize Size(const QString& column) const;  // "64x24"; an empty QSize if the table has "-"
  [[noreturn]] void Fail(const QString& what) const;
  int Line() const { return line_; }  // its number in the file

 private:
  friend std::vector<Row> ReadTable(const QString& file);

  QString place_;
  int line_ = 0;
  QMap<QString, QString> cells_;
};

// Reads a text file with a table: the first line names the columns, and two or more blanks separate the cells. Empty
// lines and lines that begin with "#" are comments.
//
//   number     size   drawing   ground
//   7102       12x12  arrow     -
//   9251       34x30  close     sky
std::vector<Row> ReadTable(const QString& file);

}  // namespace draw
