// For what comes from strangers: a small file must not take gigabytes.
#pragma once

#include <sys/resource.h>

// The most memory that this process has had so far, in kilobytes.
inline long GetMostMemory() {
  rusage usage;
  getrusage(RUSAGE_SELF, &usage);
  return usage.ru_maxrss;
}
