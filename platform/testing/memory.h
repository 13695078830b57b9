// For tests with hostile files: a small file must not take gigabytes.
#pragma once

#include <sys/resource.h>

// The largest amount of memory that this process has used so far, in kilobytes.
inline long GetMostMemory() {
  rusage usage;
  getrusage(RUSAGE_SELF, &usage);
  return usage.ru_maxrss;
}
