// Plays the animation that a window shows.
#pragma once

#include "controls/base/vqt_image.h"
#include "platform/window/queue.h"

namespace controls {

// Its window hands on the timers, and draws the picture: the frame that is due is the active one.
class AnimationPlayer {
 public:
  static constexpr UINT_PTR kTimer = 0xF4A3E;

  // From the first frame on, in place of what was played before. The picture stays the caller's and must live until
  // the next call. Null, and a picture of one frame, stay still.
  void Play(HWND window, VqtImage* picture) {
    KillTimer(window_, kTimer);
    window_ = window, picture_ = picture && picture->IsAnimation() ? picture : nullptr;
    if (picture_) ShowFrame(0);
  }
  void Stop() { Play(window_, nullptr); }

  bool OnTimer(UINT_PTR timer) {  // true when there is another frame to draw
    if (timer != kTimer || !picture_) return false;
    ShowFrame((frame_ + 1) % picture_->GetFrameCount());
    return true;
  }

 private:
  void ShowFrame(UINT frame) {
    constexpr unsigned long kShortest = 50, kUsual = 100;  // milliseconds; who asks for less means no time at all
    const bool isThere = picture_->SelectActiveFrame(static_cast<int>(frame));
    if (!isThere && frame > 0) return ShowFrame(0);  // behind a damaged frame all are
    const unsigned long time = picture_->GetFrameDuration(frame);
    frame_ = frame;
    SetTimer(window_, kTimer, static_cast<UINT>(time < kShortest ? kUsual : time), nullptr);
  }

  HWND window_ = nullptr;
  VqtImage* picture_ = nullptr;
  UINT frame_ = 0;
};

}  // namespace controls
