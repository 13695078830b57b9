#include "skins/draw/file.h"

#include <QFile>

#include "skins/draw/fault.h"

namespace draw {

void WriteFile(const QString& file, const QByteArray& bytes) {
  QFile out(file);
  // Unbuffered, so that write reports a full disk.
  const bool isOpen = out.open(QIODevice::WriteOnly | QIODevice::Unbuffered);
  if (isOpen && out.write(bytes) == bytes.size()) return;
  if (isOpen) out.remove();  // else the next build would use the incomplete file
  throw Fault(file + ": cannot be written");
}

}  // namespace draw
