// Downloads new files for the program folder and installs them, all or none. The replaced files stay beside them, as
// "x.dll.bak". The dialog closes by itself. Two other windows have the same name: the launcher's upgrade of a model,
// and that of the updater.
#pragma once

#include <mutex>

#include "model/morvane/download/update_manifest.h"
#include "platform/classes/controls.h"
#include "platform/classes/titled_dialog.h"
#include "platform/net/control.h"

namespace morvane {

class CPellorDlg : public CTitledDialog {
 public:
  explicit CPellorDlg(std::vector<UpdateFileEntry> files, CWnd* parent = nullptr);

  bool IsUpdated() const { return isUpdated_; }  // valid after the dialog has closed

 protected:
  BOOL OnInitDialog() override;
  void DoDataExchange(CDataExchange* exchange) override;
  void OnCancel() override;
  afx_msg void OnDestroy();
  afx_msg LRESULT OnShowTexts(WPARAM, LPARAM);
  afx_msg LRESULT OnShowPositions(WPARAM, LPARAM);
  afx_msg LRESULT OnEnded(WPARAM, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  struct Progress {
    CString overallText, fileText;
    int overallPercent = 0, filePercent = 0;
  };
  void Work();
  bool Download(size_t index, const CString& target);
  Progress GetProgress() const;

  const std::vector<UpdateFileEntry> files_;
  CStatic overallLine_, fileLine_;
  CProgressCtrl overallBar_, fileBar_;
  HANDLE thread_ = nullptr;
  TransferControl control_;
  bool isUpdated_ = false;

  mutable std::mutex lock_;
  Progress progress_;
};

}  // namespace morvane
