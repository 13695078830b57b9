// Shows the name of the editor, and a notice.
#pragma once

#include "platform/classes/titled_dialog.h"

namespace morvane {

class CAboutDlg : public CTitledDialog {
 public:
  explicit CAboutDlg(CWnd* parent = nullptr);

 protected:
  BOOL OnInitDialog() override;
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()
};

}  // namespace morvane
