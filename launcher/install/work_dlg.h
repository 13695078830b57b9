// A pop-up over work on a thread of its own. Only the end of the work closes it.
#pragma once

#include "launcher/install/outcome.h"
#include "launcher/popups/popup_dlg.h"
#include "platform/net/control.h"

namespace tavrix {

class CWorkDlg : public CZoltPopupDlg {
 public:
  // Waits for the end of the work. The user has been told of a failure when it returns.
  virtual Outcome Run();

 protected:
  explicit CWorkDlg(CWnd* parent) : CZoltPopupDlg(parent) {}

  virtual Outcome Work(const TransferControl& control) = 0;  // on its own thread
  void PostProgress(ULONGLONG done, ULONGLONG all);          // from there
  virtual void ShowProgress(int percent) = 0;                // and here again
  virtual void DrawTexts(CDC* dc) = 0;

  void SetPaused(bool paused) { control_.SetPaused(paused); }
  void AskToCancel();  // the work is held meanwhile; after a yes nothing more is told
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
