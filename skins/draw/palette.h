#pragma once

#include <QColor>
#include <QMap>
#include <QString>
#include <vector>

namespace draw {

// The colours of a skin, by name. The file has one name in each line; lines that begin with "# " are comments:
//
//   accent   #4c63d9           filled button, ticked box
//   light    #ffefc6 #ffc973   two colours: light and light.2
//
// Throws a Fault for a wrong line, a repeated name, and when an unknown name is read.
class Palette {
 public:
  explicit Palette(const QString& file);

  QColor operator[](const QString& name) const;
  bool Has(const QString& name) const { return colours_.contains(name); }
  const std::vector<QString>& Names() const { return names_; }  // in the order of the file

 private:
  void Add(const QString& name, const QString& colour, const QString& place);

  QString file_;
  QMap<QString, QColor> colours_;
  std::vector<QString> names_;
};

}  // namespace draw
