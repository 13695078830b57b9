// The launcher as people start it, on a screen of its own. BENCH_PROGRAM=FOLDER ./bench measures another build of it.
#pragma once

#include <unistd.h>

#include <cstdlib>
#include <fstream>

#include "platform/testing/desktop.h"

inline const CPoint kCorner(204, 70);  // of its window

inline Desktop& TheDesktop() {
  static Desktop desktop;
  return desktop;
}

inline std::vector<std::string> Launcher() {
  const char* const other = std::getenv("BENCH_PROGRAM");
  return {"env", "SUITE_QUICK=1", std::string(other ? other : PROGRAM_FOLDER) + "/Tavrix"};
}
inline std::vector<std::string> EmptyWindow() {
  return {EMPTY_WINDOW};
}

inline void Close(pid_t program) {
  TheDesktop().Click(kCorner + CPoint(1006, 13));
  Desktop::WaitForEnd(program);
}

inline double ResidentMegabytes(pid_t program) {
  std::ifstream file("/proc/" + std::to_string(program) + "/statm");
  double whole = 0, resident = 0;
  file >> whole >> resident;
  return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}
