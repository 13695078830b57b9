// The contact sheet: every picture as one will see it, for people who care for the look.
#pragma once

#include "skins/maker/painter.h"

// All states of a row side by side, on the colour that they stand on, with their numbers, their name and their caption;
// what can grow is also shown at the size of its use.
QImage PaintSheet(const std::vector<Piece>& pieces, const PicturePainter& painter, const QString& title);
