#include "platform/process/process.h"

#include <QProcess>
#include <cstdio>
#include <cstdlib>
#include <utility>

#include "platform/files/path.h"
#include "platform/testing/process.h"
#include "platform/thread/mailbox.h"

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

// The tool may last as long as the program that it opens, and that program longer than this one: so it is never ended.
void OpenDocument(const wchar_t* path, std::function<void()> failed) {
  auto* const tool = new QProcess;
  tool->setStandardInputFile(QProcess::nullDevice());
  tool->setStandardOutputFile(QProcess::nullDevice());
  tool->setStandardErrorFile(QProcess::nullDevice());
  const auto end = [tool, failed = std::move(failed)](bool opened) {
    tool->deleteLater();
    if (!opened) Mailbox::Mine()->Post(failed);
  };
  QObject::connect(tool, &QProcess::finished,
                   [=](int code, QProcess::ExitStatus status) { end(code == 0 && status == QProcess::NormalExit); });
  QObject::connect(tool, &QProcess::errorOccurred, [=](QProcess::ProcessError error) {
    if (error == QProcess::FailedToStart) end(false);
  });
  tool->start("xdg-open", {QString::fromStdString(ToMachinePath(path))});
}
