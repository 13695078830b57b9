// The dialogs in which a phone model is installed, upgraded and removed. Their parent is the module manager.
#pragma once

#include "launcher/install/package.h"
#include "launcher/install/work_dlg.h"
#include "launcher/popups/progress_ctrl.h"

namespace tavrix {

// Base of dialogs with a progress in bytes.
class CTransferDlg : public CWorkDlg {
 protected:
  using CWorkDlg::CWorkDlg;

  void AddProgress(int top, CZoltProgressCtrl::State state);
  void AddCloseButton();
  void PostBytes(ULONGLONG done, ULONGLONG all);  // calls PostProgress, and shows the bytes, too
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

// Unpacks the package; cannot be cancelled.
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

// Downloads new files for an installed model, and replaces the old ones. Two other classes have this name: the
// updater's window, and the editor module's download.
class CPellorDlg : public CTransferDlg {
 public:
  CPellorDlg(const CString& model, CWnd* parent) : CTransferDlg(parent), model_(model) {}

 protected:
  BOOL OnInitDialog() override;
  Outcome Work(const TransferControl& control) override;
  void DrawTexts(CDC* dc) override;

 private:
  const CString model_;
  std::atomic<int> file_ = 0, files_ = 0;  // current file, from 1; number of files
};

// Deletes the folder of a model that is not loaded. `kComplete` only when nothing is left.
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
