// The shade over the main window while the module manager is open.
#pragma once

#include "controls/base/zolt_wnd.h"

namespace tavrix {

// Dragging its upper part moves the main window and the module manager.
class CModuleManageAidWnd : public controls::CZoltWnd {
 public:
  void Open(CWnd* frame);
  // `manager`, or a dialog over it, gets the focus when the user clicks the shade.
  void SetManager(CWnd* manager) { manager_ = manager; }

 protected:
  afx_msg void OnPaint();
  afx_msg LRESULT OnNcHitTest(CPoint screen);
  afx_msg LRESULT OnNcLButtonDown(WPARAM hit, LPARAM);
  afx_msg void OnActivate(UINT state, CWnd* other, BOOL minimized);
  DECLARE_MESSAGE_MAP()

 private:
  CWnd* manager_ = nullptr;
};

}  // namespace tavrix
