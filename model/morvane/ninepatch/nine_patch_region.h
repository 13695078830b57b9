// A part of a picture as a picture of its own that may grow everywhere.
#pragma once

#include "platform/base/geometry.h"
#include "platform/picture/pixels.h"

namespace morvane {

// As large as `size`, with a frame of marks, as designers draw it. Null below 3 x 3, or when `part` is outside.
SharedPixels BuildNinePatchImage(const Pixels& picture, const CRect& part, CSize size);

}  // namespace morvane
