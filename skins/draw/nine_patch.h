#pragma once

#include <QImage>

namespace draw {

// From the first column (or row) to the one behind the last, counted without the frame. Empty: no mark.
struct Span {
  int from = 0;
  int to = 0;
};

// What the frame of a nine-patch picture says.
struct Marks {
  Span columns;          // these columns grow: mark in the top row
  Span rows;             // these rows grow: mark in the left column
  Span content_columns;  // text and signs stand here: mark in the bottom row
  Span content_rows;     // and here: mark in the right column
};

// Puts the one pixel wide frame with its black marks around a picture. The rest of the frame is clear, or repeats the
// colours beside it: for pictures out of which pieces are cut, frame included.
enum class Frame { kClear, kRepeat };
QImage AddFrame(const QImage& picture, const Marks& marks, Frame frame = Frame::kClear);

}  // namespace draw
