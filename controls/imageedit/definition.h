// The picture editor's "definition": makes a picture smoother or sharper. Alpha never changes.
#pragma once

#include "platform/picture/gdiplus.h"

namespace controls {

// `definition`: from 100, no change, down to 0, where each pixel becomes the mean of its neighbourhood.
void GaussSmooth(Gdiplus::Bitmap* bitmap, int definition);
// `definition`: from 100, no change, up to 200, the full filter.
void LaplacianSharp(Gdiplus::Bitmap* bitmap, int definition);

}  // namespace controls
