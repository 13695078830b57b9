#pragma once

#include <QImage>
#include <QPoint>
#include <QString>
#include <vector>

namespace draw {

// Writes an icon file with one picture in several sizes, up to 256 pixels.
void WriteIcon(const std::vector<QImage>& sizes, const QString& file);

// Writes a mouse pointer. `tip`: the pixel that points.
void WriteCursor(const QImage& picture, QPoint tip, const QString& file);

}  // namespace draw
