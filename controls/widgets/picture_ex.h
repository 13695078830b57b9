// Shows a picture file of any kind on a checkerboard, and plays animations.
#pragma once

#include "controls/base/animation_player.h"
#include "platform/classes/controls.h"

namespace controls {

class CPictureEx : public CStatic {
 public:
  // FALSE if the picture cannot be read; then nothing is shown.
  BOOL LoadPictureFile(const wchar_t* path);
  BOOL LoadFromBuffer(const void* data, DWORD size);
  void UnLoad();
  CString GetKind() const;  // "png", "gif", or empty for other formats

  // Stretches a still picture over the control. An animation starts to play, in its own size if it fits. Returns TRUE
  // only for a still picture that is no PNG file.
  BOOL ShowPicture();
  void Stop() { player_.Stop(); }

 protected:
  afx_msg void OnPaint();
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

 private:
  VqtImage picture_;
  AnimationPlayer player_;
};

}  // namespace controls
