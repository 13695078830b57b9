// A static that owns a picture.
#pragma once

#include <memory>

#include "controls/base/vqt_image.h"
#include "platform/classes/controls.h"

namespace morvane {

class CRotatImage : public CStatic {
 public:
  std::unique_ptr<controls::VqtImage> image;
};

}  // namespace morvane
