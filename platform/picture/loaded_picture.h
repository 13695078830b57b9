// A picture that is measured in hundredths of a millimetre and can be drawn in parts.
#pragma once

#include "platform/base/geometry.h"
#include "platform/picture/pixels.h"

class LoadedPicture {
 public:
  bool Load(const SharedPixels& pixels);  // empty on failure
  void Free() { pixels_.reset(); }
  bool IsNull() const { return !pixels_; }

  SIZE GetSize() const;  // at 96 pixels an inch

  // Draws a part of the picture into `to`. The part is measured as in `GetSize`, upwards from the lower left corner:
  // the whole picture is (0, height, width, -height). False if there is nothing to draw.
  bool Render(HDC dc, const RECT& to, int x, int y, int width, int height) const;

 private:
  SharedPixels pixels_;
};
