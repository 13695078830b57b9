// The pictures that show a theme before it is installed. May be used on any thread.
#pragma once

#include "platform/picture/image.h"

namespace morvane {

// Writes seven pictures for each screen size in use, into `folder` (with "\" at its end) + the size's drawable folder.
// False if one of them could not be written.
bool SavePreviewImages(const CString& folder);

// Draws six screens of this size ("1920x1080", height first), reduced and with their names, on one sheet; empty if the
// size has no area.
CImage DrawPreviewSheet(const CString& sizeKey);

}  // namespace morvane
