// Work on large pictures, shared among the processor's cores.
#pragma once

#include <functional>

namespace controls {

// Calls `work` with parts of the rows [first, last), on several threads at once, and waits for all of them.
void ForRows(int first, int last, const std::function<void(int first, int last)>& work);

}  // namespace controls
