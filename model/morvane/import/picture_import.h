// Converts a picture file for an item: to the format and size that the phone needs, and compiled if it is a nine-patch.
// Opens no window: the caller asks the user first, and shows the returned message.
#pragma once

#include "platform/base/geometry.h"
#include "platform/picture/codec.h"

namespace morvane {

struct PictureNeeds {
  PictureKind kind = PictureKind::kPng;
  bool isNinePatch = false;    // the picture has a frame of marks, which counts in `size`
  CSize size{-1, -1};          // -1: any
  size_t maxBytes = SIZE_MAX;  // of the file before it is compiled

  // True if the size is within the phone's tolerance. A nine-patch of another size is refused; other pictures are
  // scaled, unless the user edits them first.
  bool Fits(const Pixels& picture) const;
};

// The content of the theme's file, or the message why there is none. Both are empty if the file is no picture.
struct ImportedPicture {
  std::string bytes;
  CString message;
  UINT icon = 0;  // the icon of the message: MB_ICONERROR and so on
};

// A file that already meets the needs is used unchanged; a nine-patch is always compiled. The content counts, not the
// extension.
ImportedPicture ImportPicture(const CString& path, const PictureNeeds& needs);

}  // namespace morvane
