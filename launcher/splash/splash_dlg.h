// The picture that comes and goes while the launcher starts. It fades over what lies below it on the screen.
#pragma once

#include "platform/classes/dialog.h"
#include "platform/picture/image.h"

namespace tavrix {

class CSplashDialog : public CDialog {
 public:
  CSplashDialog();

 protected:
  BOOL OnInitDialog() override;
  afx_msg void OnTimer(UINT_PTR id);
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  CImage picture_, screen_;
  DWORD start_ = 0;
};

}  // namespace tavrix
