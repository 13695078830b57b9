// Fetches new files for the program folder and puts them in place, all or none. The files that they replace stay beside
// them, as "x.dll.bak". The dialog closes by itself. Two others have its name: the launcher's update of a model, and
// the updater's window.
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

  bool IsUpdated() const { return isUpdated_; }  // after its end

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
