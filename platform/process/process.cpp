#include "platform/process/process.h"

#include <QProcess>

#include "platform/files/path.h"

BOOL OpenDocument(const wchar_t* path) {
  return QProcess::startDetached("xdg-open", {QString::fromStdString(ToMachinePath(path))});
}
