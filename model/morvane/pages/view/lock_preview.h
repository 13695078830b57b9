// A small picture of a lock screen: draws the screen's common controls on black.
#pragma once

#include "model/morvane/themedata/screen_records.h"
#include "platform/classes/wnd.h"

namespace morvane {

class CScreenLockSelectPreviewWnd : public CWnd {
  DECLARE_DYNAMIC(CScreenLockSelectPreviewWnd)

 public:
  void SetScreen(const CString& screenId);
  void FreeScreen();  // shows black only

 protected:
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  CScreen m_screen;
};

}  // namespace morvane
