// The picture editor's "definition": smoother or sharper than the picture is. Alpha never changes.
#pragma once

#include "platform/picture/gdiplus.h"

namespace controls {

// From 100 (nothing happens) down to 0: each pixel becomes the mean of its neighbourhood.
void GaussSmooth(Gdiplus::Bitmap* bitmap, int definition);
// From 100 (nothing happens) upwards; 200 is the whole filter.
void LaplacianSharp(Gdiplus::Bitmap* bitmap, int definition);

}  // namespace controls
