// A track with a thumb, as lists, edits and scroll bars share it: where the thumb lies, and what the mouse does to it.
#pragma once

#include <optional>

#include "platform/base/geometry.h"

namespace standard {

class ScrollThumb {
 public:
  static constexpr int kWidth = 14;  // of a vertical track inside a control

  bool vertical = true;
  CRect track;
  int first = 0, last = 0;  // positions, both can be reached
  int page = 1;             // how much is seen at once, in the same unit
  int position = 0;

  bool CanMove() const { return last > first; }
  bool IsDragged() const { return grip_.has_value(); }
  CRect Thumb() const;
  int Clamp(int wanted) const;

  // The position that a press or a drag asks for. A press on the thumb begins a drag.
  int Press(CPoint point);
  int Drag(CPoint point) const;
  void Release() { grip_.reset(); }

  void Paint(HDC dc, bool hovered) const;

 private:
  int Along(CPoint point) const { return vertical ? point.y - track.top : point.x - track.left; }
  int Length() const { return vertical ? track.Height() : track.Width(); }
  int ThumbLength() const;

  std::optional<int> grip_;  // from the thumb's begin to the pointer
};

}  // namespace standard
