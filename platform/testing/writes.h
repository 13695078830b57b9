// Makes writes to files fail, for tests.
#pragma once

#include <functional>

// Simulates a full disk: the n-th write from now on and all later ones fail, and no space is free. 0: ends that.
void FailFromWrite(int n);

// `watcher` is called before each write, on the thread that writes. Null: none.
void SetWriteWatcher(std::function<void()> watcher);
