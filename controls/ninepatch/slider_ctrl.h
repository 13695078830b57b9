// A slider of the skin with whole numbers as positions.
#pragma once

#include "companions/skarda/skarda.h"
#include "platform/classes/wnd.h"

namespace controls {

// Notifies its parent of each new position with WM_HSCROLL; lParam: the slider's window.
class CZoltSliderCtrl : public CWnd {
 public:
  int CreateFromStatic(UINT id, CWnd* dialog);  // replaces a control of the dialog template; 0 if there is none
  void SetRange(int min, int max);
  void SetPos(int position);  // does not notify the parent
  int GetPos() const { return position_; }

 protected:
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  DECLARE_MESSAGE_MAP()

 private:
  duPlugin* Slider() const;
  LRESULT OnMoves(duPlugin* slider, uintptr_t position, uintptr_t);

  int min_ = 0, max_ = 100, position_ = 0;
};

}  // namespace controls
