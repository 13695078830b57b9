#include "platform/process/process.h"

#include <QProcess>

#include <cstdio>
#include <cstdlib>

#include "platform/files/path.h"
#include "platform/testing/process.h"

namespace {
struct ProcessEnd {
  UINT exitCode;
};
thread_local bool caught = false;
}  // namespace

void ExitProcess(UINT exitCode) {
  if (caught) throw ProcessEnd{exitCode};
  std::fflush(nullptr);
  std::_Exit(static_cast<int>(exitCode));
}

std::optional<UINT> CatchExit(const std::function<void()>& work) {
  std::optional<UINT> exitCode;
  caught = true;
  try {
    work();
  } catch (const ProcessEnd& end) {
    exitCode = end.exitCode;
  }
  caught = false;
  return exitCode;
}

BOOL OpenDocument(const wchar_t* path) {
  return QProcess::startDetached("xdg-open", {QString::fromStdString(ToMachinePath(path))});
}
