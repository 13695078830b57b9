// The base of pop-ups that grow downwards when they open.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

class UnrollingWnd : public CWnd {
 protected:
  BOOL Create(CWnd* owner);  // hidden
  // Opens below `anchor`, in screen coordinates, or beside it with `aside`; on the opposite side if the screen has no
  // room. `step`: pixels that it grows at a time.
  void Unroll(const RECT& anchor, bool aside, CSize size, int step);

  afx_msg void OnClose() { ShowWindow(SW_HIDE); }  // only hides, as it will be opened again
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()

 private:
  int height_ = 0, step_ = 0;
};

}  // namespace controls
