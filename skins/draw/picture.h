#pragma once

#include <QImage>
#include <QPainterPath>
#include <QSize>
#include <QString>

#include "platform/picture/pixels.h"

// From an empty canvas to a PNG file. Paint with a QPainter in between, as often as you like:
//
//   QImage canvas = draw::Canvas({64, 24});
//   { QPainter painter(&canvas); ... }
//   draw::WritePng(draw::ToEightBits(canvas), "save.png");
namespace draw {

// A clear canvas with 16 bits for each colour, so that soft gradients keep their fine steps.
QImage Canvas(QSize size);

// The canvas as a file wants it: 8 bits (Format_ARGB32). Colours that lie between two steps are spread over both by
// a fine noise, which hides the steps; flat colours stay flat. The same canvas always gives the same picture.
QImage ToEightBits(const QImage& canvas);

// A Fault if that is not possible, as for a picture without pixels.
QByteArray Encode(const QImage& picture, const char* format, int quality = -1);

// Writes the picture with its alpha channel, also when it is opaque; or without one.
enum class Alpha { kKeep, kDrop };
void WritePng(const QImage& picture, const QString& file, Alpha alpha = Alpha::kKeep);

// The same picture as the programs know it.
Pixels ToPixels(const QImage& picture);

// A sign of the icon font as a shape, in a square of that size at (0, 0). Names as the font has them: "save_as".
QPainterPath Icon(const QString& name, double size);

// The soft shadow of a shape that is drawn opaque on a clear picture: `softness` as style sheets count it.
// The shadow is as large as the picture and carries `colour` at full strength; lay it under the shape with an opacity.
QImage Shadow(const QImage& shape, double softness, QColor colour);

}  // namespace draw
