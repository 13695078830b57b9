// The table of pictures: what is drawn, how large, and under which number a program asks for it.
#pragma once

#include <QSize>
#include <QString>
#include <vector>

#include "platform/base/geometry.h"
#include "skins/draw/drawing.h"
#include "skins/draw/table.h"

enum class Kind {
  kPlain,      // P: soft edges allowed
  kOpaque,     // O: stands on its ground, and covers it
  kStretched,  // S: any width will do, so all columns are alike
  kFramed,     // F: nine-patch with a frame of marks, which counts in its size; each pixel is clear or opaque
};

// One row: one drawing in all its states.
struct Piece {
  QString type = "PNG";      // or BITMAP, CURSOR, ICON
  std::vector<int> numbers;  // one for each state of the drawing; a number given twice is drawn in its first state
  QString name;
  QSize size;
  Kind kind = Kind::kPlain;
  CRect grows;      // what lies between the edges that keep their size; no width or no height: that does not grow
  QString drawing;  // a file of the folders with drawings, without ".svg"
  draw::Values values;
  QStringList background;  // for each state the colour below it, or the number of the picture below it
  QStringList caption;     // a text and its colour for each state: only for the contact sheet
  QSize use;               // how large it becomes: only for the contact sheet
  draw::Row row;

  QString StateOf(const QStringList& list, int state) const;  // the last one holds for all that follow
};

// Throws a draw::Fault that names the number and the line: used twice, framed without marks, and so on.
std::vector<Piece> ReadPieces(const QString& table);
