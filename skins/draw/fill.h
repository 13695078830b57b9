#pragma once

#include <QMap>
#include <QString>

#include "skins/draw/palette.h"

namespace draw {

using Values = QMap<QString, QString>;

// Replaces every {…} by a colour, a value or the result of a calculation: see drawing.h.
QString Fill(QString text, const Palette& palette, const Values& values, int state);

}  // namespace draw
