#pragma once

#include <QMap>
#include <QString>

#include "skins/draw/palette.h"

namespace draw {

using Values = QMap<QString, QString>;

// Puts colours, values and sums in the place of every {…}; drawing.h says what may stand there.
QString Fill(QString text, const Palette& palette, const Values& values, int state);

}  // namespace draw
