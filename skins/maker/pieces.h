// Reads the table of pictures: their drawings, sizes and the numbers by which programs load them.
#pragma once

#include <QSize>
#include <QString>
#include <vector>

#include "platform/base/geometry.h"
#include "skins/draw/drawing.h"
#include "skins/draw/table.h"

enum class Kind {
  kPlain,      // P: may have soft edges
  kOpaque,     // O: opaque, drawn on its background
  kStretched,  // S: stretched to any width, so all columns must be equal
  kFramed,     // F: nine-patch; its size includes the frame of marks; each pixel is transparent or opaque
};

// One row of the table: a drawing in all its states.
struct Piece {
  QString type = "PNG";      // or BITMAP, CURSOR, ICON
  std::vector<int> numbers;  // one for each state of the drawing; a repeated number gets its first state
  QString name;
  QSize size;
  Kind kind = Kind::kPlain;
  // The area that stretches, between the edges that keep their size. Without width or height the picture does not
  // stretch in that direction.
  CRect grows;
  QString drawing;  // name of the drawing's file, without ".svg"
  draw::Values values;
  QStringList background;  // for each state the background: a colour, or the number of a picture
  QStringList caption;     // a text and its colour for each state: only for the contact sheet
  QSize use;               // size in a window: only for the contact sheet
  draw::Row row;

  QString StateOf(const QStringList& list, int state) const;  // the last entry is used for all further states
};

// Throws a draw::Fault for errors in the table, such as a number that is used twice, or a nine-patch without marks.
std::vector<Piece> ReadPieces(const QString& table);
