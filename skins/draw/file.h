#pragma once

#include <QByteArray>
#include <QString>

namespace draw {

// Throws a Fault, and leaves no file, if it cannot be written completely, as on a full disk.
void WriteFile(const QString& file, const QByteArray& bytes);

}  // namespace draw
