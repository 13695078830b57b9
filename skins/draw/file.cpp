#include "skins/draw/file.h"

#include <QFile>

#include "skins/draw/fault.h"

namespace draw {

void WriteFile(const QString& file, const QByteArray& bytes) {
  QFile out(file);
  const bool isOpen = out.open(QIODevice::WriteOnly | QIODevice::Unbuffered);  // what is buffered fails too late
  if (isOpen && out.write(bytes) == bytes.size()) return;
  if (isOpen) out.remove();  // the next build would take half a file for a new one
  throw Fault(file + ": cannot be written");
}

}  // namespace draw
