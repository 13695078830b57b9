// The picture at the start of the launcher. It fades in over the desktop, and out over the main window.
#pragma once

#include <functional>

#include "platform/classes/dialog.h"
#include "platform/picture/image.h"

namespace tavrix {

class CSplashDialog : public CDialog {
 public:
  // `openWindow` creates the main window, still hidden; it returns null when that fails.
  explicit CSplashDialog(std::function<CWnd*()> openWindow);

 protected:
  BOOL OnInitDialog() override;
  void OnOK() override {}  // the user cannot close it: the suite is starting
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
