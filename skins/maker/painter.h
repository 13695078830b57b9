// Paints and writes the pictures of the table.
#pragma once

#include <QImage>
#include <QMap>

#include "skins/draw/palette.h"
#include "skins/maker/pieces.h"

class PicturePainter {
 public:
  // If several folders have a drawing, the first one is used, so that a skin can have its own.
  PicturePainter(const draw::Palette& palette, const QStringList& folders) : palette_(palette), folders_(folders) {}

  void Paint(const Piece& piece);
  void Write(const Piece& piece, const QString& folder) const;

  const draw::Palette& Colours() const { return palette_; }
  QImage Picture(int number) const { return pictures_.value(number); }  // without the nine-patch frame
  QImage Background(const Piece& piece, int state, QSize size) const;   // what the picture is drawn on

 private:
  QImage Draw(const QString& file, const Piece& piece, int state) const;
  QImage PaintState(const Piece& piece, int state) const;
  QString Find(const Piece& piece) const;

  const draw::Palette& palette_;
  QStringList folders_;
  QMap<int, QImage> pictures_;
};

QString FileName(const Piece& piece, int number);  // 7102.png, 7862.cur
