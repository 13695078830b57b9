// Pictures in another size.
#pragma once

#include "platform/base/geometry.h"
#include "platform/picture/pixels.h"

// `part` of a picture, which must lie inside it, in another size. Smaller: the average of the area; larger: bicubic.
// Not `smooth`: the nearest pixel. Colours stay plain or multiplied, as they were, and none comes from outside `part`.
Pixels Scale(const Pixels& picture, const CRect& part, CSize size, bool smooth = true);
