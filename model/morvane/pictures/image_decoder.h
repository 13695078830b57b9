// Checks whether a file is a picture that a theme can use.
#pragma once

#include "platform/base/geometry.h"
#include "platform/base/text.h"

namespace morvane {

struct CImageDecoder {
  // True for BMP, GIF, JPEG or PNG: the extension must fit and, except for JPEG, the first bytes, too.
  static bool IsPicture(const CString& path);

  // True if the size is within the phone's tolerance. A required width or height of -1 allows any.
  static bool HasRequiredSize(CSize picture, CSize required);
};

}  // namespace morvane
