// Reads the server's description of a page of online material, and formats it for the grid.
#pragma once

#include <vector>

#include "platform/base/geometry.h"
#include "platform/base/text.h"

namespace controls {

struct MaterialImage {
  CString imageId, themeId, imageTag, imageDemension, imageFilesize, imageExtname, imagePath;
};

struct MaterialReply {
  int allPage = 0;
  std::vector<MaterialImage> images;  // only pictures with all fields
};

MaterialReply ParseServerReply(const CString& file);  // empty if the file is no valid reply

CString FormatFileSize(const CString& bytes);
CSize ParseDimension(const CString& text);  // "300*100"
// Scales a picture to fit a square of `box` pixels. The whole square if the picture has no size.
CSize FitPicture(CSize picture, int box);

// The links below the grid: pages 1 to 9, 10 to 19, 20 to 29 and so on.
CString BuildPageStrip(int current, int total);

}  // namespace controls
