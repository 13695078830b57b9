// Shows a picture in its middle, on grey, and plays animations.
#pragma once

#include "controls/base/vqt_image.h"
#include "platform/classes/controls.h"

namespace controls {

class CGdipImageStatic : public CStatic {
 public:
  // The picture stays the caller's, and must live as long as it is shown. Null shows none.
  void SetImage(VqtImage* picture);

 protected:
  afx_msg void OnPaint();
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

 private:
  void ShowFrame(UINT frame);

  VqtImage* picture_ = nullptr;
  UINT frame_ = 0;
};

}  // namespace controls
