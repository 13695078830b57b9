// Processes large pictures on all cores of the processor.
#pragma once

#include <functional>

namespace controls {

// Splits the rows from `first` to before `last` into parts, calls `work` for each part on its own thread, and waits for
// all.
void ForRows(int first, int last, const std::function<void(int first, int last)>& work);

}  // namespace controls
