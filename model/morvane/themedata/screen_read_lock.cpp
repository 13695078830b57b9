/*
 * Counts for each thread how often it holds the one recursive mutex, so that ScreenReadUnlock can
 * release all levels and later take the same number again.
 */
#include "model/morvane/themedata/screen_read_lock.h"

#include <mutex>

namespace morvane {
namespace {
std::recursive_mutex mutex;
thread_local int held = 0;
}  // namespace

ScreenReadLock::ScreenReadLock() {
  mutex.lock();
  ++held;
}

ScreenReadLock::~ScreenReadLock() {
  --held;
  mutex.unlock();
}

ScreenReadUnlock::ScreenReadUnlock() : m_times(held) {
  for (; held > 0; --held) mutex.unlock();
}

ScreenReadUnlock::~ScreenReadUnlock() {
  for (; held < m_times; ++held) mutex.lock();
}

}  // namespace morvane
