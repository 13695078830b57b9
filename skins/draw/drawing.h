#pragma once

#include <QImage>
#include <QPainter>
#include <QString>
#include <vector>

#include "skins/draw/fill.h"
#include "skins/draw/palette.h"

namespace draw {

// A vector drawing: an SVG file with a little more.
//
//   fill="{accent}"                     a colour of the palette, or a value that the caller gives
//   fill="{card accent-soft accent}"    one for each state (0, 1, 2 …); the last one holds for all that follow
//   opacity="{1 1 1 0.5}"               numbers and "none" stand for themselves
//   height="{height-2}"                 a value that is a number may have + - * / and another number behind it
//   <icon name="save" x="4" y="2" size="24" fill="…"/>     a sign of the icon font
//   <rect … shadow="0 3 10 0.16 #2a3360"/>                 soft shadow: right, down, softness, opacity, colour
//   <text x="25" y="48" size="13" fill="…" anchor="middle">新建</text>
//                                       y is the baseline. Texts lie above everything else of the drawing
//   <drawing file="phone.svg" x="10" y="10" width="84" height="150" radius="6" view="0 100 540"/>
//                                       another drawing, with round corners; `view` takes a part of it: left, top and
//                                       width; `palette` names a file, if its colours are not ours
//
// Filters, masks, clip paths, patterns and style sheets would not be seen, so they are faults: use shadow="…" and
// gradients.
class Drawing {
 public:
  Drawing(const QString& file, const Palette& palette, const Values& values = {}, int state = 0);

  QSizeF Size() const { return size_; }  // as the file has it
  void Paint(QPainter& painter, const QRectF& place) const;
  QImage Render(QSize size = {}) const;  // a finished picture, without visible steps; its own size if none is given

 private:
  class Translator;
  struct Text {
    QString words;
    QPointF place;
    int size;
    QColor colour;
    QString anchor;
  };

  QByteArray svg_;  // plain, without texts
  QSizeF size_;
  std::vector<Text> texts_;
};

}  // namespace draw
