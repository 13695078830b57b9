// The dark, translucent ground that covers the main window while a box, a picker or an editor stands over it.
#pragma once

#include "platform/classes/dialog.h"

namespace controls {

// A derived class makes its window in OnInitDialog, with this one as parent. It is shown in the middle of the main
// window as soon as the ground is there.
class CTransparentParentDlg : public CDialog {
  DECLARE_DYNAMIC(CTransparentParentDlg)

 public:
  using CDialog::CDialog;
  void SetDark(bool dark);  // it begins dark

 protected:
  virtual CWnd* GetWindowOnShade() = 0;

  BOOL OnInitDialog() override;
  afx_msg void OnShowWindow(BOOL show, UINT why);
  afx_msg void OnActivate(UINT state, CWnd* other, BOOL minimized);
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  bool GetTemplate(DialogTemplate& dialog) const override;
};

}  // namespace controls
