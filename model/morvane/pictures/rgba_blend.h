// Pictures with alpha, blended as the phone's screen does it.
#pragma once

#include "platform/base/geometry.h"
#include "platform/picture/pixels.h"

namespace morvane {

// Each channel becomes (picture x alpha + ground x (255 - alpha)) / 256, rounded down: white turns into 254, and a
// clear pixel takes a step off the ground. Puts the pixel `from` of the picture at the corner of `place`, in its own
// size; what lies outside the picture stays as it is.
void DrawRgbaImage(HDC dc, const CRect& place, const Pixels& picture, CPoint from = {});

// The same with a part of the picture. One that is too large is reduced and stands in the middle; else it fills
// `place`.
void DrawRgbaImageFit(HDC dc, const CRect& place, const Pixels& picture, const CRect& part);

}  // namespace morvane
