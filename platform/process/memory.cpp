#include "platform/process/memory.h"

#include <malloc.h>
#include <sys/mman.h>

#include <cstdint>

void TakeLargePages(void* memory, size_t bytes) {
  constexpr uintptr_t kPage = 2 << 20;
  const auto begin = reinterpret_cast<uintptr_t>(memory), end = (begin + bytes) & ~(kPage - 1);
  const uintptr_t first = (begin + kPage - 1) & ~(kPage - 1);  // small ones stay at both ends
  if (first < end) madvise(reinterpret_cast<void*>(first), end - first, MADV_HUGEPAGE);
}

void KeepFreedMemory() {
  mallopt(M_MMAP_THRESHOLD, 32 << 20);  // the most that is possible: pictures as large as a phone's screen take 8 MB
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
  mallopt(M_ARENA_MAX, 2);  // each pool keeps as much for itself, and every thread would get one
}

void _heapmin() {
  malloc_trim(0);
}
