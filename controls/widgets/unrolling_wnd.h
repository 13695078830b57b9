// Pop-ups that unroll downwards.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

class UnrollingWnd : public CWnd {
 protected:
  BOOL Create(CWnd* owner);  // hidden
  // Below the place on the screen that it belongs to, or aside of it. Where the screen ends, on the other side.
  void Unroll(const RECT& anchor, bool aside, CSize size, int step);

  afx_msg void OnClose() { ShowWindow(SW_HIDE); }  // by the desktop: it will be opened again
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

 private:
  int height_ = 0, step_ = 0;
};

}  // namespace controls
