// Asks whether to install a newer suite. DoModal returns IDOK for yes.
#pragma once

#include "launcher/update/new_version.h"
#include "platform/classes/titled_dialog.h"

namespace tavrix {

class CSuitUpdateDlg : public CTitledDialog {
 public:
  // With `isAtStart` there is a check box "do not remind".
  CSuitUpdateDlg(const CString& current, const NewVersion& found, bool isAtStart);

 protected:
  BOOL OnInitDialog() override;
  afx_msg void OnDoNotRemind();
  DECLARE_MESSAGE_MAP()

 private:
  const CString current_;
  const NewVersion found_;
  const bool isAtStart_;
};

}  // namespace tavrix
