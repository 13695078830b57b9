// A picture that is shown at many zooms. Large ones are halved in advance, so that each step takes the same short time.
#pragma once

#include <vector>

#include "platform/picture/gdiplus.h"

namespace controls {

class ZoomedPicture {
 public:
  void Set(const Gdiplus::Bitmap& picture) { halves_.assign(1, picture); }
  void Clear() { halves_.clear(); }

  // Where the whole picture would cover `place`, this draws what of it lies in `area`.
  void Draw(Gdiplus::Graphics& graphics, const CRect& place, const CRect& area);

 private:
  const Gdiplus::Bitmap& GetVersionFor(CSize size);  // the smallest that need not be enlarged

  std::vector<Gdiplus::Bitmap> halves_;  // each of half the size of the one before; made when they are needed
};

}  // namespace controls
