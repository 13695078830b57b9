/*
 * Parses a colour file into a map for lookup and a list that keeps the order of the file. Both are
 * filled together in one place, after the colour and the name have been checked, so they hold the
 * same names.
 */
#include "skins/draw/palette.h"

#include <QFile>
#include <QRegularExpression>

#include "skins/draw/fault.h"

namespace draw {

Palette::Palette(const QString& file) : file_(file) {
  QFile in(file);
  if (!in.open(QIODevice::ReadOnly)) throw Fault(file + ": cannot be read");
  const QStringList lines = QString::fromUtf8(in.readAll()).split('\n');
  for (int i = 0; i < lines.size(); ++i) {
    const QStringList words = lines[i].simplified().split(' ', Qt::SkipEmptyParts);
    if (words.isEmpty() || words[0] == "#") continue;
    const QString place = QString("%1:%2: ").arg(file).arg(i + 1);
    if (words.size() < 2 || !words[1].startsWith('#')) throw Fault(place + "expected a name and a colour like #4c63d9");
    Add(words[0], words[1], place);
    // Further colours get numbered names: in "light #ffefc6 #ffc973" the second one has k = 2 and
    // becomes light.2. The first word without "#" ends the colours, and the rest of the line is
    // ignored.
    for (int k = 2; k < words.size() && words[k].startsWith('#'); ++k)
      Add(QString("%1.%2").arg(words[0]).arg(k), words[k], place);
  }
}

void Palette::Add(const QString& name, const QString& colour, const QString& place) {
  static const QRegularExpression six_digits("^#[0-9a-fA-F]{6}$");
  if (!six_digits.match(colour).hasMatch()) throw Fault(place + colour + " is not a colour like #4c63d9");
  if (Has(name)) throw Fault(place + name + " is there already");
  colours_[name] = QColor(colour);
  names_.push_back(name);
}

QColor Palette::operator[](const QString& name) const {
  if (!Has(name)) throw Fault(file_ + ": has no colour " + name);
  return colours_[name];
}

}  // namespace draw
