// Draws a picture at any zoom. For small zooms it keeps reduced versions, so that drawing always takes the same short
// time.
#pragma once

#include <map>

#include "platform/picture/gdiplus.h"

namespace controls {

class ZoomedPicture {
 public:
  void Set(const Gdiplus::Bitmap& picture) { versions_ = {{0, picture}}; }
  void Clear() { versions_.clear(); }

  // Draws the picture scaled to `place`, but only the part inside `area`.
  void Draw(Gdiplus::Graphics& graphics, const CRect& place, const CRect& area);

 private:
  const Gdiplus::Bitmap& GetVersionFor(CSize size);  // the smallest version that need not be enlarged

  std::map<int, Gdiplus::Bitmap> versions_;  // key: how often the picture was halved; created when needed
};

}  // namespace controls
