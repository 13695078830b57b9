// The contact sheet: an overview of all pictures, to check their look.
#pragma once

#include "skins/maker/painter.h"

// Shows all states of each row on their background, with numbers, name and caption. Pictures that stretch are also
// shown in the size of their use.
QImage PaintSheet(const std::vector<Piece>& pieces, const PicturePainter& painter, const QString& title);
