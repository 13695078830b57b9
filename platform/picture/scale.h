// Scales pictures.
#pragma once

#include "platform/base/geometry.h"
#include "platform/picture/pixels.h"

// Scales `part` of a picture, which must lie inside it. Smaller results are averaged, larger ones interpolated; without
// `smooth` the nearest pixel is taken. Colours stay plain or multiplied by alpha, as they were, and none comes from
// outside `part`.
Pixels Scale(const Pixels& picture, const CRect& part, CSize size, bool smooth = true);
