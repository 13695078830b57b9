// Draws wallpapers and the pictures of single controls. Serves all threads.
#pragma once

#include "model/morvane/themedata/screen_records.h"

namespace morvane {

struct CVQPicture {
  // A picture that fits into `rect` stands in its middle. One that is twice as wide shows its middle half. Any other
  // larger one is cut off when it has alpha, else scaled; a much wider one shows a strip from its middle. Pixels of
  // exactly the mask colour are left out. What is no picture draws nothing.
  static void DrawImageFile(HDC dc, const CRect& rect, const CString& path, const CString& maskColor = {});
  static void DrawCompImage(HDC dc, const CRect& rect, const VqCompImage& image);
};

}  // namespace morvane
