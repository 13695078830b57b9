// Disturbs the writes to files, for tests.
#pragma once

#include <functional>

// A full disk: the n-th write from now on fails, and all that follow it; no space is free then. 0: none.
void FailFromWrite(int n);

// Is called before each write, on the thread that writes. Null: nobody is.
void WatchWrites(std::function<void()> watcher);
