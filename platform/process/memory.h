// What becomes of the memory that is given back.
#pragma once

// The next picture takes the place of the last one, instead of waiting for fresh memory. Called once, at the start.
void KeepFreedMemory();

// All that is free goes back to the system.
void _heapmin();
