// The pictures that show a theme to those who have not installed it. Any thread may draw them.
#pragma once

#include "platform/picture/image.h"

namespace morvane {

// Seven pictures for each screen size that the theme changes, in `folder` (with its last "\") below the size's own
// name. False when one of them could not be written whole.
bool SavePreviewImages(const CString& folder);

// Six screens of that size ("1920x1080", height first), reduced and named, on one sheet; empty when it has no area.
CImage DrawPreviewSheet(const CString& sizeKey);

}  // namespace morvane
