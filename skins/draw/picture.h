#pragma once

#include <QImage>
#include <QPainterPath>
#include <QSize>
#include <QString>

#include "platform/picture/pixels.h"

// Creates pictures and writes them as PNG files. Draw on the canvas with QPainter:
//
//   QImage canvas = draw::Canvas({64, 24});
//   { QPainter painter(&canvas); ... }
//   draw::WritePng(draw::ToEightBits(canvas), "save.png");
namespace draw {

// A transparent canvas with 16 bits for each colour, so that soft gradients keep their fine steps.
QImage Canvas(QSize size);

// Converts the canvas to 8 bits for each colour (Format_ARGB32). Colours between two steps get a fine noise, which
// hides the steps; flat colours stay flat. The same canvas always gives the same picture.
QImage ToEightBits(const QImage& canvas);

// Returns the picture as the bytes of a file. Throws a Fault if it cannot be encoded, as a picture without pixels.
QByteArray Encode(const QImage& picture, const char* format, int quality = -1);

// Writes a PNG file with an alpha channel, also for an opaque picture, or without one.
enum class Alpha { kKeep, kDrop };
void WritePng(const QImage& picture, const QString& file, Alpha alpha = Alpha::kKeep);

// Converts the picture to the platform's type.
Pixels ToPixels(const QImage& picture);

// An icon of the icon font as a shape, in a square of this size at (0, 0). `name`: as in the font, for example
// "save_as".
QPainterPath Icon(const QString& name, double size);

// The soft shadow of an opaque shape on a transparent picture. `softness`: the blur radius, as in style sheets. The
// shadow is as large as the picture; draw it below the shape with an opacity.
QImage Shadow(const QImage& shape, double softness, QColor colour);

}  // namespace draw
