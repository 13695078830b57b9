#include "model/morvane/ninepatch/nine_patch_region.h"

#include "platform/picture/nine_patch.h"
#include "platform/picture/scale.h"

namespace morvane {

SharedPixels BuildNinePatchImage(const Pixels& picture, const CRect& part, CSize size) {
  const CRect inside = part & CRect(0, 0, picture.width, picture.height);
  if (size.cx < 3 || size.cy < 3 || inside.IsRectEmpty()) return nullptr;
  const CRect whole(0, 0, size.cx - 2, size.cy - 2);
  return AddNinePatchFrame(Scale(picture, inside, whole.Size()), whole, whole);
}

}  // namespace morvane
