#include "model/morvane/ninepatch/nine_patch_region.h"

#include <algorithm>

#include "platform/picture/scale.h"

namespace morvane {

SharedPixels BuildNinePatchImage(const Pixels& picture, const CRect& part, CSize size) {
  const CRect inside = part & CRect(0, 0, picture.width, picture.height);
  const int width = size.cx, height = size.cy;
  if (width < 3 || height < 3 || inside.IsRectEmpty()) return nullptr;
  const Pixels content = Scale(picture, inside, {width - 2, height - 2});
  Pixels framed{width, height, 32, true, content.premultiplied, std::vector<uint32_t>(size_t{1} * width * height)};
  constexpr uint32_t kMark = 0xFF000000;
  for (int y = 0; y < content.height; ++y) {
    uint32_t* const row = framed.Row(y + 1);
    std::copy_n(content.Row(y), content.width, row + 1);
    row[0] = row[width - 1] = kMark;
  }
  for (const int y : {0, height - 1}) std::fill_n(framed.Row(y) + 1, width - 2, kMark);
  return std::make_shared<Pixels>(std::move(framed));
}

}  // namespace morvane
