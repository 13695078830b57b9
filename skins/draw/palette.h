#pragma once

#include <QColor>
#include <QMap>
#include <QString>
#include <vector>

namespace draw {

// The colours of one look, by name. The file has one name a line; lines that begin with "# " are remarks:
//
//   accent   #4c63d9           filled button, ticked box
//   light    #ffefc6 #ffc973   two colours: light and light.2
//
// A faulty line, a name given twice and a question for an unknown name throw a Fault.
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
