// The shade that lies over the main window while the module manager is open.
#pragma once

#include "controls/base/zolt_wnd.h"

namespace tavrix {

// Its upper part moves the main window, which takes along what stands over it.
class CModuleManageAidWnd : public controls::CZoltWnd {
 public:
  void Open(CWnd* frame);
  void SetManager(CWnd* manager) { manager_ = manager; }  // it gets the keyboard, or its question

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
