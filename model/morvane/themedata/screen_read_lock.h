// One lock guards the phone's documents, the control map and the colour tables. Every reader and writer takes it.
#pragma once

namespace morvane {

// Held for as long as the object lives. Its holder may take it again.
class ScreenReadLock {
 public:
  ScreenReadLock();
  ScreenReadLock(const ScreenReadLock&) = delete;
  ScreenReadLock& operator=(const ScreenReadLock&) = delete;
  ~ScreenReadLock();
};

// Gives the lock back meanwhile, however often this thread has taken it.
class ScreenReadUnlock {
 public:
  ScreenReadUnlock();
  ScreenReadUnlock(const ScreenReadUnlock&) = delete;
  ScreenReadUnlock& operator=(const ScreenReadUnlock&) = delete;
  ~ScreenReadUnlock();

 private:
  const int m_times;
};

}  // namespace morvane
