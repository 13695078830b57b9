// The picture that the launcher starts with. It fades in over the desktop, stays until the main window is there, and
// fades out over that.
#pragma once

#include <functional>

#include "platform/classes/dialog.h"
#include "platform/picture/image.h"

namespace tavrix {

class CSplashDialog : public CDialog {
 public:
  // `openWindow` makes the main window, not yet shown, and returns it; null when there will be none.
  explicit CSplashDialog(std::function<CWnd*()> openWindow);

 protected:
  BOOL OnInitDialog() override;
  void OnOK() override {}  // nothing closes it but its time: the suite is starting
  void OnCancel() override {}
  afx_msg void OnTimer(UINT_PTR id);
  afx_msg void OnPaint();
  afx_msg BOOL OnEraseBkgnd(CDC*) { return TRUE; }
  DECLARE_MESSAGE_MAP()

 private:
  void OpenWindow();

  std::function<CWnd*()> openWindow_;
  CImage picture_, screen_;
  DWORD start_ = 0;
};

}  // namespace tavrix
