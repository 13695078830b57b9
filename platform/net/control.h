// Holds and ends what another thread asks of a server. It notices at once.
#pragma once

#include <atomic>

class TransferControl {
 public:
  void Stop();  // for good: whatever is asked with this control later does not begin
  void SetPaused(bool paused);
  bool IsStopped() const { return stopped_; }
  bool IsPaused() const { return paused_; }

 private:
  std::atomic<bool> stopped_ = false, paused_ = false;
};
