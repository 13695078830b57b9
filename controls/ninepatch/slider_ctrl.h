// A slider of the skin that stands on whole numbers.
#pragma once

#include "companions/skarda/skarda.h"
#include "platform/classes/wnd.h"

namespace controls {

// Tells its parent of each new position with WM_HSCROLL; lParam is its window.
class CZoltSliderCtrl : public CWnd {
 public:
  int CreateFromStatic(UINT id, CWnd* dialog);  // takes the place of a dialog's control; 0 when there is none
  void SetRange(int min, int max);
  void SetPos(int position);  // tells nobody
  int GetPos() const { return position_; }

 protected:
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  DECLARE_MESSAGE_MAP()

 private:
  duPlugin* Slider() const;
  LRESULT OnMoves(duPlugin* slider, uintptr_t way, uintptr_t);

  int min_ = 0, max_ = 100, position_ = 0;
};

}  // namespace controls
