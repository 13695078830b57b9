// The shade: a dark, translucent window that covers the main window behind a message box, a picker or an editor.
#pragma once

#include "platform/classes/dialog.h"

namespace controls {

// A derived class creates its window in OnInitDialog, as a child of the shade. The shade shows it in the middle of the
// main window.
class CTransparentParentDlg : public CDialog {
  DECLARE_DYNAMIC(CTransparentParentDlg)

 public:
  using CDialog::CDialog;
  void SetDark(bool dark);  // true at first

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
