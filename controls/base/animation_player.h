// Plays the animation that a window shows.
#pragma once

#include "controls/base/vqt_image.h"
#include "platform/window/queue.h"

namespace controls {

// The window passes its timers to OnTimer, and draws the active frame of the picture.
class AnimationPlayer {
 public:
  static constexpr UINT_PTR kTimer = 0xF4A3E;

  // Plays from the first frame, in place of the former animation. The caller keeps the picture until the next Play or
  // Stop. Null or a single frame plays nothing.
  void Play(HWND window, VqtImage* picture) {
    KillTimer(window_, kTimer);
    window_ = window, picture_ = picture && picture->IsAnimation() ? picture : nullptr;
    if (picture_) ShowFrame(0);
  }
  void Stop() { Play(window_, nullptr); }

  bool OnTimer(UINT_PTR timer) {  // true: draw the next frame
    if (timer != kTimer || !picture_) return false;
    ShowFrame((frame_ + 1) % picture_->GetFrameCount());
    return true;
  }

 private:
  void ShowFrame(UINT frame) {
    constexpr unsigned long kShortest = 50, kUsual = 100;  // milliseconds; a shorter time in the file counts as not set
    const bool isThere = picture_->SelectActiveFrame(static_cast<int>(frame));
    if (!isThere && frame > 0) return ShowFrame(0);  // a damaged frame ends the animation early: start again
    const unsigned long time = picture_->GetFrameDuration(frame);
    frame_ = frame;
    SetTimer(window_, kTimer, static_cast<UINT>(time < kShortest ? kUsual : time), nullptr);
  }

  HWND window_ = nullptr;
  VqtImage* picture_ = nullptr;
  UINT frame_ = 0;
};

}  // namespace controls
