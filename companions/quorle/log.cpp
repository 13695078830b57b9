/*
 * Turns each call into one line with local time and level and passes it to a single `LogFile`,
 * named after the running program. `LOG_Free` only closes that file; the next line opens it again.
 */
#include "companions/quorle/log.h"

#include "companions/quorle/log_file.h"
#include "platform/base/clock.h"
#include "platform/files/path.h"
#include "platform/resource/module.h"

namespace {

// Never destroyed, since destructors of global objects may still write.
LogFile& File() {
  // C++ makes other threads wait while the first caller initialises this, so there is one
  // `LogFile`.
  static LogFile* const file = [] {
    const std::filesystem::path program = ToMachinePath(GetModuleFileName(nullptr));
    return new LogFile(program.parent_path() / "log" / program.stem().concat(".log"));
  }();
  return *file;
}

const wchar_t* Name(LogLevel level) {
  switch (level) {
    case LogLevel::Verbose:
      return L"verbose";
    case LogLevel::Info:
      return L"info";
    case LogLevel::Error:
      return L"error";
  }
  return L"";
}

}  // namespace

void LOG_Init() {}

void LOG_Free() {
  File().Close();
}

void LOG_Line(LogLevel level, const CString& text) {
  SYSTEMTIME now;
  GetLocalTime(&now);
  CString line;
  // Levels are padded to the seven characters of "verbose", so the texts line up.
  line.Format(L"%04d-%02d-%02d %02d:%02d:%02d.%03d %-7s %s", now.wYear, now.wMonth, now.wDay, now.wHour, now.wMinute,
              now.wSecond, now.wMilliseconds, Name(level), text);
  File().Write(ToUtf8(line));
}
