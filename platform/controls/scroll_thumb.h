// The track with a thumb in lists, edits and scroll bars: where the thumb lies, and how the mouse moves it.
#pragma once

#include <optional>

#include "platform/base/geometry.h"

namespace standard {

class ScrollThumb {
 public:
  static constexpr int kWidth = 14;  // of a vertical track inside a control

  bool vertical = true;
  CRect track;
  int first = 0, last = 0;  // the first and the last position that can be reached
  int page = 1;             // how much is visible at once, in the same unit
  int position = 0;

  bool CanMove() const { return last > first; }
  bool IsDragged() const { return grip_.has_value(); }
  CRect Thumb() const;
  int Clamp(int wanted) const;

  // Each returns the position that the press or drag leads to. A press on the thumb begins a drag.
  int Press(CPoint point);
  int Drag(CPoint point) const;
  void Release() { grip_.reset(); }

  void Paint(HDC dc, bool hovered) const;

 private:
  int Along(CPoint point) const { return vertical ? point.y - track.top : point.x - track.left; }
  int Length() const { return vertical ? track.Height() : track.Width(); }
  int ThumbLength() const;

  std::optional<int> grip_;  // distance from the start of the thumb to the pointer, during a drag
};

}  // namespace standard
