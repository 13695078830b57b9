// There is a newer suite: upgrade now? IDOK is a yes.
#pragma once

#include "launcher/update/new_version.h"
#include "platform/classes/titled_dialog.h"

namespace tavrix {

class CSuitUpdateDlg : public CTitledDialog {
 public:
  // At the start the user can say that he does not want to be asked again.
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
