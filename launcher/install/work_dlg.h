// A pop-up that shows the progress of work on another thread, and closes when the work has ended.
#pragma once

#include "launcher/install/outcome.h"
#include "launcher/popups/popup_dlg.h"
#include "platform/net/control.h"

namespace tavrix {

class CWorkDlg : public CZoltPopupDlg {
 public:
  // Returns after the end of the work. If that has failed, the user has already seen a message.
  virtual Outcome Run();

 protected:
  explicit CWorkDlg(CWnd* parent) : CZoltPopupDlg(parent) {}

  virtual Outcome Work(const TransferControl& control) = 0;  // runs on a worker thread
  void PostProgress(ULONGLONG done, ULONGLONG all);          // called by Work(); ShowProgress() gets the percentage
  virtual void ShowProgress(int percent) = 0;                // on the UI thread
  virtual void DrawTexts(CDC* dc) = 0;

  void SetPaused(bool paused) { control_.SetPaused(paused); }
  void AskToCancel();  // pauses the work while it asks; after a yes no failure is shown
  bool IsCancelled() const { return isCancelled_; }

  BOOL OnInitDialog() override;
  void OnCancel() override {}
  afx_msg void OnDestroy();
  afx_msg void OnPaint();
  afx_msg LRESULT OnWorkProgress(WPARAM percent, LPARAM);
  afx_msg LRESULT OnWorkOver(WPARAM outcome, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  void Close();

  TransferControl control_;
  HANDLE worker_ = nullptr;
  Outcome outcome_ = kCancelled;
  bool isOver_ = false, isAsking_ = false, isCancelled_ = false;
};

}  // namespace tavrix
