// Draws wallpapers and the pictures of single controls. May be used on any thread.
#pragma once

#include "model/morvane/themedata/screen_records.h"

namespace morvane {

struct CVQPicture {
  // A picture that fits into `rect` is centred. One that is twice as wide shows its middle half. Other larger pictures
  // are cut off if they have alpha, else scaled; but if `rect` is wider than 500 pixels, an opaque picture that is
  // still wider shows a strip from its middle. In an opaque picture that is shown whole, pixels of exactly the mask
  // colour are transparent. A file that is no picture draws nothing.
  static void DrawImageFile(HDC dc, const CRect& rect, const CString& path, const CString& maskColor = {});
  static void DrawCompImage(HDC dc, const CRect& rect, const VqCompImage& image);
};

}  // namespace morvane
