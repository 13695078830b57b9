#include "platform/process/memory.h"

#include <malloc.h>
#include <sys/mman.h>

#include <cstdint>

void UseLargePages(void* memory, size_t bytes) {
  constexpr uintptr_t kPage = 2 << 20;
  const auto begin = reinterpret_cast<uintptr_t>(memory), end = (begin + bytes) & ~(kPage - 1);
  const uintptr_t first = (begin + kPage - 1) & ~(kPage - 1);  // the ends keep small pages
  if (first < end) madvise(reinterpret_cast<void*>(first), end - first, MADV_HUGEPAGE);
}

void KeepFreedMemory() {
  mallopt(M_MMAP_THRESHOLD, 32 << 20);  // the largest value that is possible; a picture of a phone's screen takes 8 MB
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
  mallopt(M_ARENA_MAX, 2);  // each arena keeps that much, and by default every thread gets one
}

void _heapmin() {
  malloc_trim(0);
}
