// Shows a picture centred on grey, and plays animations.
#pragma once

#include "controls/base/animation_player.h"
#include "platform/classes/controls.h"

namespace controls {

class CGdipImageStatic : public CStatic {
 public:
  // The caller owns the picture, and keeps it as long as it is shown. Null shows none.
  void SetImage(VqtImage* picture);

 protected:
  afx_msg void OnPaint();
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

 private:
  VqtImage* picture_ = nullptr;
  AnimationPlayer player_;
};

}  // namespace controls
