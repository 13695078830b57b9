// A frame around controls that belong together.
#pragma once

#include "controls/base/gdi_helper.h"
#include "platform/classes/wnd.h"

namespace controls {

// Shows the window's text as its caption. Mouse messages go to the controls inside.
class CGroupBox : public CWnd {
 public:
  // Replaces a group box of the dialog template, with its text, place and id. FALSE if there is none.
  BOOL CreateFormGroupBox(UINT id, CWnd* dialog);

  // Sets a picture to draw in place of frame and caption. The box takes its size, and moves behind all other controls.
  void SetBkImg(UINT picture, bool ofControls);
  void SetDrawBkFlag(bool picture) { showsPicture_ = picture; }

 protected:
  afx_msg void OnPaint();
  afx_msg LRESULT OnNcHitTest(CPoint) { return HTTRANSPARENT; }
  DECLARE_MESSAGE_MAP()

 private:
  bool showsPicture_ = false;
  PictureId picture_;
};

}  // namespace controls
