#pragma once

#include <QImage>
#include <QPoint>
#include <QString>
#include <vector>

namespace draw {

// An icon file with the same sign in several sizes, none larger than 256.
void WriteIcon(const std::vector<QImage>& sizes, const QString& file);

// A mouse pointer; `tip` is the pixel that points.
void WriteCursor(const QImage& picture, QPoint tip, const QString& file);

}  // namespace draw
