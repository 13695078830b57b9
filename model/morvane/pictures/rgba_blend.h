// Pictures with alpha, blended as the phone's screen does it.
#pragma once

#include "platform/base/geometry.h"
#include "platform/picture/pixels.h"

namespace morvane {

// Each channel becomes (picture x alpha + background x (255 - alpha)) / 256, rounded down: opaque white becomes 254,
// and even a transparent pixel lowers each channel of the background by 1 (0 stays 0). Draws the picture in its own
// size, with its pixel `from` at the corner of `place`. What the picture does not cover stays unchanged.
void DrawRgbaImage(HDC dc, const CRect& place, const Pixels& picture, CPoint from = {});

// Draws `part` of the picture. If it is larger than `place` it is reduced and centred; otherwise it is enlarged to fill
// `place`.
void DrawRgbaImageFit(HDC dc, const CRect& place, const Pixels& picture, const CRect& part);

}  // namespace morvane
