// Pauses or stops a request that runs on another thread, at once.
#pragma once

#include <atomic>

class TransferControl {
 public:
  void Stop();  // for good: later requests with this control do not begin
  void SetPaused(bool paused);
  bool IsStopped() const { return stopped_; }
  bool IsPaused() const { return paused_; }

 private:
  std::atomic<bool> stopped_ = false, paused_ = false;
};
