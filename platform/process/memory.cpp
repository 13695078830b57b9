#include "platform/process/memory.h"

#include <malloc.h>

void KeepFreedMemory() {
  mallopt(M_MMAP_THRESHOLD, 32 << 20);  // the most that is possible: pictures as large as a phone's screen take 8 MB
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
}

void _heapmin() {
  malloc_trim(0);
}
