// The window that is shown while a theme is being saved. Closing it cancels the save.
#pragma once

#include "controls/widgets/image_button.h"
#include "model/morvane/themedata/editor_services.h"
#include "platform/classes/dialog.h"

namespace morvane {

class CWaitingPackDlg : public CDialog, public SaveWait {
 public:
  explicit CWaitingPackDlg(CWnd* parent = nullptr);

  bool Run(HANDLE worker) override;
  void End() override { EndDialog(IDOK); }

 protected:
  BOOL OnInitDialog() override;
  afx_msg void OnTimer(UINT_PTR id);
  afx_msg void OnPaint();
  afx_msg LRESULT OnGetDefId(WPARAM, LPARAM) { return MAKELONG(0, DC_HASDEFID); }  // Enter must not close the window
  DECLARE_MESSAGE_MAP()

 private:
  HANDLE m_worker = nullptr;
  int m_frame = 0;
  const CImage m_background;
  controls::CImageButton m_closeButton;
};

}  // namespace morvane
