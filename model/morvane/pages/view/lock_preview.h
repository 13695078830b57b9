// A small picture of one screen of the phone: the common controls of which lock screens are made, on black.
#pragma once

#include "model/morvane/themedata/screen_records.h"
#include "platform/classes/wnd.h"

namespace morvane {

class CScreenLockSelectPreviewWnd : public CWnd {
  DECLARE_DYNAMIC(CScreenLockSelectPreviewWnd)

 public:
  void SetScreen(const CString& screenId);
  void FreeScreen();  // all is black

 protected:
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  CScreen m_screen;
};

}  // namespace morvane
