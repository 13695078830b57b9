// The lock for the phone's documents, the control map and the colour tables. Every reader and writer takes it.
#pragma once

namespace morvane {

// Exclusive, even among readers. The thread that holds it may take it again.
class ScreenReadLock {
 public:
  ScreenReadLock();
  ScreenReadLock(const ScreenReadLock&) = delete;
  ScreenReadLock& operator=(const ScreenReadLock&) = delete;
  ~ScreenReadLock();
};

// Releases this thread's lock, however often it was taken, and takes it again at the end of the scope.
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
