// The base of modal pop-ups without a title bar: the frame flashes after a click on a window that it disables.
#pragma once

#include "platform/classes/dialog.h"

namespace controls {

// Derived classes draw their background in WM_ERASEBKGND.
class CShinningDlg : public CDialog {
  DECLARE_DYNAMIC(CShinningDlg)

 public:
  explicit CShinningDlg(CWnd* parent = nullptr);  // without controls
  CShinningDlg(UINT templateId, CWnd* parent) : CDialog(templateId, parent) {}

  BOOL PreTranslateMessage(MSG* message) override;

 protected:
  afx_msg LRESULT OnClickOut(WPARAM, LPARAM);
  afx_msg void OnPaint();
  afx_msg void OnTimer(UINT_PTR id);
  afx_msg void OnKillFocus(CWnd* next);  // ends the flash
  DECLARE_MESSAGE_MAP()

 private:
  void DrawFrame();
  void StopFlash();

  int tick_ = 0;  // of the flash; 0: not flashing
};

}  // namespace controls
