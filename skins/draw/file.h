#pragma once

#include <QByteArray>
#include <QString>

namespace draw {

// A Fault if not all of it reaches the file, as on a full disk.
void WriteFile(const QString& file, const QByteArray& bytes);

}  // namespace draw
