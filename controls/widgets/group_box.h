// A frame round the controls that belong together.
#pragma once

#include "controls/base/gdi_helper.h"
#include "platform/classes/wnd.h"

namespace controls {

// Its caption is the window's text. Clicks go to what lies below.
class CGroupBox : public CWnd {
 public:
  // Takes the place of a dialog's group box: its text, rectangle and id. FALSE when there is none.
  BOOL CreateFormGroupBox(UINT id, CWnd* dialog);

  // A picture in place of frame and caption. The box takes its size, and lies below all others.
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
