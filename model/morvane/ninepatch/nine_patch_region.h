// Cuts out a part of a picture and makes it a nine-patch that stretches everywhere.
#pragma once

#include "platform/base/geometry.h"
#include "platform/picture/pixels.h"

namespace morvane {

// The result has the size `size`, with a frame of marks as designers draw it. Null if it is smaller than 3 x 3, or if
// `part` lies outside the picture.
SharedPixels BuildNinePatchImage(const Pixels& picture, const CRect& part, CSize size);

}  // namespace morvane
