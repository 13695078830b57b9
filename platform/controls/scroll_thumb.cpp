/*
 * Converts between scroll positions and pixels on a track. The owner fills in the public fields
 * first; Press and Drag then return the wanted position, and storing it is left to the owner.
 */
#include "platform/controls/scroll_thumb.h"

#include <algorithm>

#include "platform/controls/look.h"

using namespace standard;

int ScrollThumb::ThumbLength() const {
  constexpr int kMinLength = 24;
  const int shown = std::max(page, 1);
  // With a track of 200, a page of 10 and positions 0 to 90, the share is 200 * 10 / 100 = 20,
  // raised to 24. On a track shorter than that the thumb fills it.
  return std::clamp(MulDiv(Length(), shown, last - first + shown), std::min(kMinLength, Length()),
                    std::max(Length(), 0));
}

CRect ScrollThumb::Thumb() const {
  const int room = Length() - ThumbLength();
  const int start = CanMove() ? MulDiv(room, Clamp(position) - first, last - first) : 0;
  CRect thumb = track;
  if (vertical) {
    thumb.top += start;
    thumb.bottom = thumb.top + ThumbLength();
  } else {
    thumb.left += start;
    thumb.right = thumb.left + ThumbLength();
  }
  return thumb;
}

// If `last` lies before `first`, the result is `first`.
int ScrollThumb::Clamp(int wanted) const {
  return std::clamp(wanted, first, std::max(first, last));
}

int ScrollThumb::Press(CPoint point) {
  const CRect thumb = Thumb();
  const int start = Along(thumb.TopLeft());
  if (Along(point) < start) return Clamp(position - std::max(page, 1));
  if (Along(point) >= start + ThumbLength()) return Clamp(position + std::max(page, 1));
  grip_ = Along(point) - start;
  return position;
}

int ScrollThumb::Drag(CPoint point) const {
  const int room = Length() - ThumbLength();
  if (!grip_ || room <= 0) return position;
  // The inverse of Thumb: with 176 pixels of room and positions 0 to 90, a thumb moved to pixel 88
  // gives 45.
  return Clamp(first + MulDiv(Along(point) - *grip_, last - first, room));
}

void ScrollThumb::Paint(HDC dc, bool hovered) const {
  if (!CanMove()) return;
  CRect thumb = Thumb();
  const int inset = hovered || IsDragged() ? 3 : 4;
  if (vertical) {
    thumb.DeflateRect(inset, 2);
  } else {
    thumb.DeflateRect(2, inset);
  }
  const COLORREF colour = IsDragged() ? look::kAccent : hovered ? look::kFaint : look::kThumb;
  look::Draw(dc, thumb, {colour, CLR_INVALID, std::min(thumb.Width(), thumb.Height()) / 2.0, 1});
}
