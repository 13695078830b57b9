// Shows a picture as large as it fits, with a button to save it.
#pragma once

#include "controls/widgets/picture_ex.h"
#include "platform/classes/dialog.h"

namespace controls {

// The place of the picture in a window of the size `client`.
CRect GetViewRect(CSize client, CSize picture);

class CMinifyPreviewDlg : public CDialog {
 public:
  explicit CMinifyPreviewDlg(const CString& file, CWnd* parent = nullptr);
  BOOL PreTranslateMessage(MSG* message) override;  // Enter does nothing

 private:
  bool GetTemplate(DialogTemplate& dialog) const override;
  BOOL OnInitDialog() override;
  afx_msg LRESULT OnDirectUINotify(WPARAM element, LPARAM event);
  DECLARE_MESSAGE_MAP()

  const CString file_;
  CPictureEx picture_;
};

}  // namespace controls
