// Shows the name and the version of the suite.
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
