// One page of pictures as the server of the online material describes it, and how the grid shows them.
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
  std::vector<MaterialImage> images;  // those with all their texts
};

MaterialReply ParseServerReply(const CString& file);  // empty when it is none

CString FormatFileSize(const CString& bytes);
CSize ParseDimension(const CString& text);  // "300*100"
// As large as it fits into a square; without a size the whole square.
CSize FitPicture(CSize picture, int box);

// The links below the grid: pages 1 to 9, 10 to 19, 20 to 29 and so on.
CString BuildPageStrip(int current, int total);

}  // namespace controls
