// The check box of item pages.
#pragma once

#include "controls/widgets/check_base.h"

namespace morvane {

class CCheck : public controls::CCheck {
 public:
  // Takes the place of a dialog's control. FALSE when there is none.
  BOOL CreateFromDlgItem(UINT id, CWnd* parent) { return CreateFromCheckBox(id, parent); }
  void SetOn(int on) { SetCheck(on); }
};

}  // namespace morvane
