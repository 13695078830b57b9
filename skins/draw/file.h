#pragma once

#include <QByteArray>
#include <QString>

namespace draw {

// A Fault, and no file, if not all of it can be written, as on a full disk.
void WriteFile(const QString& file, const QByteArray& bytes);

}  // namespace draw
