// The log: log/<program>.log in the program folder, a line for each call. All threads may write to it.
//
//   LOG_Info(L"update to version %s", version);      formats as `CString::Format` does
#pragma once

#include "platform/base/text.h"

void LOG_Init();  // optional: the log is opened by the first call that writes
void LOG_Free();

enum class LogLevel { Verbose, Info, Error };
void LOG_Line(LogLevel level, const CString& text);

template <class... Values>
void LOG_Verbose(const wchar_t* format, const Values&... values) {
  CString text;
  text.Format(format, values...);
  LOG_Line(LogLevel::Verbose, text);
}
template <class... Values>
void LOG_Info(const wchar_t* format, const Values&... values) {
  CString text;
  text.Format(format, values...);
  LOG_Line(LogLevel::Info, text);
}
template <class... Values>
void LOG_Error(const wchar_t* format, const Values&... values) {
  CString text;
  text.Format(format, values...);
  LOG_Line(LogLevel::Error, text);
}
