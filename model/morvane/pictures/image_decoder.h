// Whether a file is a picture that a theme can take.
#pragma once

#include "platform/base/geometry.h"
#include "platform/base/text.h"

namespace morvane {

struct CImageDecoder {
  // BMP, GIF, JPEG or PNG: by its name and, but for JPEG, by its first bytes.
  static bool IsPicture(const CString& path);

  // Within the tolerance that the phone allows. A required width or height of -1 means any size.
  static bool HasRequiredSize(CSize picture, CSize required);
};

}  // namespace morvane
