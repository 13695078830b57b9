// What the suite is called, and which version it has.
#pragma once

#include "platform/classes/titled_dialog.h"

namespace tavrix {

class CAboutDlg : public CTitledDialog {
 public:
  CAboutDlg();

 protected:
  BOOL OnInitDialog() override;
};

}  // namespace tavrix
