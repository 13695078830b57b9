#pragma once

#include <QImage>
#include <QPainter>
#include <QString>
#include <vector>

#include "skins/draw/fill.h"
#include "skins/draw/palette.h"

namespace draw {

// A vector drawing: an SVG file with these additions:
//
//   fill="{accent}"                     a colour of the palette, or one of the caller's `values`
//   fill="{card accent-soft accent}"    one for each state (0, 1, 2 …); the last one is used for all further states
//   opacity="{1 1 1 0.5}"               numbers and "none" are used unchanged
//   height="{height-2}"                 a number among the values can be followed by + - * / and another number
//   <icon name="save" x="4" y="2" size="24" fill="…"/>     an icon of the icon font
//   <rect … shadow="0 3 10 0.16 #2a3360"/>                 soft shadow: right, down, softness, opacity, colour
//   <text x="25" y="48" size="13" fill="…" anchor="middle">新建</text>
//                                       y is the baseline. Texts are drawn above all other elements
//   <drawing file="phone.svg" x="10" y="10" width="84" height="150" radius="6" view="0 100 540"/>
//                                       another drawing, with round corners; `view` shows a part of it: left, top and
//                                       width; `palette`: a file with other colours
//
// Filters, masks, clip paths, patterns and style sheets would not be drawn, so they cause a Fault: use shadow="…" and
// gradients.
class Drawing {
 public:
  Drawing(const QString& file, const Palette& palette, const Values& values = {}, int state = 0);

  QSizeF Size() const { return size_; }  // as written in the file
  void Paint(QPainter& painter, const QRectF& place) const;
  QImage Render(QSize size = {}) const;  // with smooth gradients; by default in its own size

 private:
  class Translator;
  struct Text {
    QString words;
    QPointF place;
    int size;
    QColor colour;
    QString anchor;
  };

  QByteArray svg_;  // translated to plain SVG, without texts
  QSizeF size_;
  std::vector<Text> texts_;
};

}  // namespace draw
