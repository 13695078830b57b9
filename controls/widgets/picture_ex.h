// Shows a picture file of any kind on a checkerboard, and plays animations.
#pragma once

#include "controls/base/animation_player.h"
#include "platform/classes/controls.h"

namespace controls {

class CPictureEx : public CStatic {
 public:
  // FALSE, and nothing to show, when it cannot be read.
  BOOL LoadPictureFile(const wchar_t* path);
  BOOL LoadFromBuffer(const void* data, DWORD size);
  void UnLoad();
  CString GetKind() const;  // "png", "gif", or empty for all others

  // A still picture is stretched over the control. An animation keeps its size if there is room, and begins to play.
  // TRUE for what was drawn at once: neither for an animation nor for a PNG.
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
