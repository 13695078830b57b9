// Keeps whether the mouse is over a window.
#pragma once

#include "platform/window/input.h"

namespace controls {

// The window calls the On… functions from its message handlers. WM_MOUSEHOVER and WM_MOUSELEAVE come once for each
// TrackMouseEvent.
class HoverTracker {
 public:
  void OnMouseMove(HWND window) {
    if (tracking_) return;
    TRACKMOUSEEVENT request;
    request.dwFlags = TME_HOVER | TME_LEAVE;
    request.hwndTrack = window;
    request.dwHoverTime = 1;  // milliseconds
    tracking_ = TrackMouseEvent(&request) != FALSE;
  }
  void OnMouseHover() { over_ = true; }
  void OnMouseLeave() { *this = {}; }

  bool IsOver() const { return over_; }

 private:
  bool tracking_ = false, over_ = false;
};

}  // namespace controls
