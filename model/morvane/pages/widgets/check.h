// The check box of item pages.
#pragma once

#include "controls/widgets/check_base.h"

namespace morvane {

class CCheck : public controls::CCheck {
 public:
  // Replaces a control of the dialog. FALSE if there is none.
  BOOL CreateFromDlgItem(UINT id, CWnd* parent) { return CreateFromCheckBox(id, parent); }
  void SetOn(int on) { SetCheck(on); }
};

}  // namespace morvane
