// A picture that is shown at many zooms. Small zooms begin with a smaller version of it, so that each step takes the
// same short time.
#pragma once

#include <map>

#include "platform/picture/gdiplus.h"

namespace controls {

class ZoomedPicture {
 public:
  void Set(const Gdiplus::Bitmap& picture) { versions_ = {{0, picture}}; }
  void Clear() { versions_.clear(); }

  // Where the whole picture would cover `place`, this draws what of it lies in `area`.
  void Draw(Gdiplus::Graphics& graphics, const CRect& place, const CRect& area);

 private:
  const Gdiplus::Bitmap& GetVersionFor(CSize size);  // the smallest that need not be enlarged

  std::map<int, Gdiplus::Bitmap> versions_;  // by how often they were halved; made when they are needed
};

}  // namespace controls
