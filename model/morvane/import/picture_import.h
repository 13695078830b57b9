// A picture file becomes the picture of an item: in the format and the size that the phone needs, and compiled when it
// is a nine-patch. Opens no window: who calls it asks the user first, and tells him what the answer says.
#pragma once

#include "platform/base/geometry.h"
#include "platform/picture/codec.h"

namespace morvane {

struct PictureNeeds {
  PictureKind kind = PictureKind::kPng;
  bool isNinePatch = false;    // it comes with its frame of marks, which counts in `size`
  CSize size{-1, -1};          // -1: any
  size_t maxBytes = SIZE_MAX;  // before it is compiled

  // Within the tolerance that the phone allows. A nine-patch of another size is refused; any other picture is scaled,
  // unless the user edits it before.
  bool Fits(const Pixels& picture) const;
};

// Either what the theme's file will hold, or why there is nothing. Both are empty when the file is no picture.
struct ImportedPicture {
  std::string bytes;
  CString message;
  UINT icon = 0;  // of the message: MB_ICONERROR and so on
};

// A file that has all of it already is taken as it is. What counts is what the file holds, not how it is called.
ImportedPicture ImportPicture(const CString& path, const PictureNeeds& needs);

}  // namespace morvane
