// How a model is installed, upgraded and removed before the user's eyes. The parent of all dialogs is the module
// manager.
#pragma once

#include "launcher/install/package.h"
#include "launcher/install/work_dlg.h"
#include "launcher/popups/progress_ctrl.h"

namespace tavrix {

// The bytes of a package or of new files.
class CTransferDlg : public CWorkDlg {
 protected:
  using CWorkDlg::CWorkDlg;

  void AddProgress(int top, CZoltProgressCtrl::State state);
  void AddCloseButton();
  void PostBytes(ULONGLONG done, ULONGLONG all);  // like PostProgress
  void ShowProgress(int percent) override { progress_.SetPos(percent); }

  LRESULT OnPauseDownload() override { return SetPaused(true), 0; }
  LRESULT OnResumeDownload() override { return SetPaused(false), 0; }
  afx_msg void OnCloseButton() { AskToCancel(); }
  DECLARE_MESSAGE_MAP()

 private:
  CZoltProgressCtrl progress_;
  controls::CImageButton close_;
};

// Empties the model's folder and downloads its package.
class CModleInstallDlg : public CTransferDlg {
 public:
  CModleInstallDlg(const ModuleDownloadInfo& info, CWnd* parent) : CTransferDlg(parent), info_(info) {}
  Outcome Run() override;

 protected:
  BOOL OnInitDialog() override;
  Outcome Work(const TransferControl& control) override;
  void DrawTexts(CDC* dc) override;

 private:
  const ModuleDownloadInfo info_;
  std::atomic<bool> isTidying_ = true;
};

// Unpacks it. There is no way back from here.
class CZipDlg : public CTransferDlg {
 public:
  CZipDlg(const ModuleDownloadInfo& info, CWnd* parent) : CTransferDlg(parent), info_(info) {}

 protected:
  BOOL OnInitDialog() override;
  Outcome Work(const TransferControl& control) override;
  void DrawTexts(CDC* dc) override;

 private:
  const ModuleDownloadInfo info_;
};

// Downloads new files for an installed model, and replaces the old ones. Two others have its name: the updater's
// window, and the editor module's download.
class CPellorDlg : public CTransferDlg {
 public:
  CPellorDlg(const CString& model, CWnd* parent) : CTransferDlg(parent), model_(model) {}

 protected:
  BOOL OnInitDialog() override;
  Outcome Work(const TransferControl& control) override;
  void DrawTexts(CDC* dc) override;

 private:
  const CString model_;
  std::atomic<int> file_ = 0, files_ = 0;  // from 1
};

// Deletes a model's folder; the model is no longer loaded. Only complete when nothing is left.
class CUnInstallMoudleDlg : public CWorkDlg {
 public:
  CUnInstallMoudleDlg(const CString& model, CWnd* parent) : CWorkDlg(parent), model_(model) {}

 protected:
  BOOL OnInitDialog() override;
  Outcome Work(const TransferControl& control) override;
  void ShowProgress(int percent) override { progress_.SetPos(percent); }
  void DrawTexts(CDC* dc) override;

 private:
  const CString model_;
  CProgressCtrl progress_;
};

}  // namespace tavrix
