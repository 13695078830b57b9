// The updater's only window: step, progress, and a button that cancels until the first package is downloaded. Two other
// classes have this name: the launcher's upgrade of a model, and the editor module's download.
#pragma once

#include <memory>

#include "platform/classes/controls.h"
#include "platform/classes/titled_dialog.h"
#include "updater/worker.h"

namespace pellor {

enum UpdateMessage : UINT {
  WM_START_UPDATE = WM_USER + 0x101,  // the first numbers after WM_USER belong to every dialog, such as DM_SETDEFID
  WM_UPDATE_PROGRESS,                 // wParam: UpdateStep, lParam: UpdateError
};

class CPellorDlg : public CTitledDialog {
 public:
  explicit CPellorDlg(const CUpdateCmdLine& line);

 protected:
  BOOL OnInitDialog() override;
  void DoDataExchange(CDataExchange* exchange) override;
  void OnOK() override;
  void OnCancel() override;
  afx_msg void OnDestroy();
  afx_msg void OnTimer(UINT_PTR id);
  afx_msg HBRUSH OnCtlColor(CDC* dc, CWnd* control, UINT kind);
  afx_msg LRESULT OnStartUpdate(WPARAM, LPARAM);
  afx_msg LRESULT OnUpdateProgress(WPARAM step, LPARAM error);
  DECLARE_MESSAGE_MAP()

 private:
  CString GetErrorText(UpdateError error) const;
  void SetStatus(UINT text);
  void ShowProgress(UINT format);
  void ShowButton(int id, bool isShown);
  void OnStopped(UpdateError error);
  void OnComplete();
  void JoinWorker();

  UpdateWorker worker_;
  HANDLE thread_ = nullptr;
  CStatic m_staticStatus, m_staticDetail;
  CProgressCtrl m_progress;
  bool complete_ = false;
  int m_nCountdown = 3;  // seconds until the dialog closes by itself
};

}  // namespace pellor
