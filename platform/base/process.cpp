/*
 * Ends the process at once or, on a thread inside `CatchExit`, throws the exit code to it instead.
 */
#include "platform/base/process.h"

#include <cstdio>
#include <cstdlib>

#include "platform/testing/process.h"

namespace {
struct ProcessEnd {
  UINT exitCode;
};
thread_local bool caught = false;
}  // namespace

void ExitProcess(UINT exitCode) {
  if (caught) throw ProcessEnd{exitCode};
  // `_Exit` does not flush open streams, so buffered output would be lost.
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
