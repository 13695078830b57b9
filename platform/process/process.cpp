/*
 * Ends this process and runs others through QProcess. Documents and web addresses share one route
 * to xdg-open, which reports a failure later through the mailbox of the calling thread.
 * StartProgram detaches its child, while RunTool waits for it and collects the output. ExitProcess
 * normally ends everything at once, but inside CatchExit it throws, so that the caller gets the
 * exit code instead.
 */
#include "platform/process/process.h"

#include <QProcess>
#include <QProcessEnvironment>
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
// One for each thread: an ExitProcess on another thread still ends the whole process while this
// one is catching.
thread_local bool caught = false;

// The desktop's tool may run as long as the program that it opens, which may outlive this one. So we never end it.
void OpenInDesktop(const std::string& what, std::function<void()> failed) {
  // Has no parent and must live until the tool ends, since destroying a QProcess kills what it
  // runs.
  auto* const tool = new QProcess;
  tool->setStandardInputFile(QProcess::nullDevice());
  tool->setStandardOutputFile(QProcess::nullDevice());
  tool->setStandardErrorFile(QProcess::nullDevice());
  const auto end = [tool, failed = std::move(failed)](bool opened) {
    // Not a plain delete, because this runs inside a signal of the tool itself.
    tool->deleteLater();
    if (!opened) Mailbox::Mine()->Post(failed);
  };
  QObject::connect(tool, &QProcess::finished,
                   [=](int code, QProcess::ExitStatus status) { end(code == 0 && status == QProcess::NormalExit); });
  QObject::connect(tool, &QProcess::errorOccurred, [=](QProcess::ProcessError error) {
    // A tool that does not start never emits finished. Other errors, such as a crash, are left to
    // the handler above, or the end would be handled twice.
    if (error == QProcess::FailedToStart) end(false);
  });
  tool->start("xdg-open", {QString::fromStdString(what)});
}

}  // namespace

void ExitProcess(UINT exitCode) {
  if (caught) throw ProcessEnd{exitCode};
  // _Exit does not write out buffered output.
  std::fflush(nullptr);
  std::_Exit(static_cast<int>(exitCode));
}

// Returns nothing if the work comes back without calling ExitProcess.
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

void OpenDocument(const wchar_t* path, std::function<void()> failed) {
  OpenInDesktop(ToMachinePath(path), std::move(failed));
}

void OpenWebAddress(const CString& address, std::function<void()> failed) {
  const CString scheme = address.Left(address.Find(L"://")).MakeLower();
  if (scheme != L"http" && scheme != L"https") return Mailbox::Mine()->Post(std::move(failed));
  OpenInDesktop(ToUtf8(address), std::move(failed));
}

bool StartProgram(const CString& path, const std::vector<CString>& arguments, const CString& folder) {
  QStringList list;
  // Each argument stays one item and no shell reads it, so spaces, quotes and $ arrive as they
  // are.
  for (const CString& argument : arguments) list.append(QString::fromStdWString(argument));
  return QProcess::startDetached(QString::fromStdString(ToMachinePath(path)), list,
                                 QString::fromStdString(ToMachinePath(folder)));
}

std::string RunTool(const char* name, const std::vector<std::string>& arguments, const CString& folder,
                    const std::vector<std::string>& variables) {
  QStringList list;
  for (const std::string& argument : arguments) list.append(QString::fromStdString(argument));
  QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
  for (const std::string& variable : variables) {
    // Splits at the first equals sign: "A=1=2" sets A to "1=2".
    const size_t equals = variable.find('=');
    environment.insert(QString::fromStdString(variable.substr(0, equals)),
                       QString::fromStdString(variable.substr(equals + 1)));
  }
  QProcess tool;
  tool.setProcessEnvironment(environment);
  tool.setWorkingDirectory(QString::fromStdString(ToMachinePath(folder)));
  tool.setProcessChannelMode(QProcess::MergedChannels);
  tool.setStandardInputFile(QProcess::nullDevice());
  tool.start(name, list);
  // Without a time limit. If the tool did not start, this returns and there is nothing to read.
  tool.waitForFinished(-1);
  return tool.readAll().toStdString();
}
