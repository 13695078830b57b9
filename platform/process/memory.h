// How memory for large pictures is taken, and what becomes of it when it is given back.
#pragma once

#include <cstddef>

// For what has just been allocated. Fresh memory costs time by the page; where the system leaves the choice to
// programs, a photo opens three times as fast with large ones.
void TakeLargePages(void* memory, size_t bytes);

// The next picture takes the place of the last one, instead of waiting for fresh memory. Called once, at the start.
void KeepFreedMemory();

// All that is free goes back to the system.
void _heapmin();
