// Asks the user to wait while a worker thread does something long. The worker closes it.
//
//   CWaitingDlg dialog(parent);
//   dialog.SetCaption(L"…");
//   dialog.EnalbeSystemCloseBtn(), dialog.SetSyncParam(cancel);   // if the worker can be stopped: it watches the event
//   … start the worker, which calls dialog.CloseDialog() when it has finished or stopped …
//   if (dialog.DoModal() == IDOK) …                               // IDCANCEL: the user had asked to close
#pragma once

#include "controls/widgets/image_button.h"
#include "platform/classes/dialog.h"

namespace controls {

class CWaitingDlg : public CDialog {
 public:
  // `threadToResume`: a suspended worker, started when the dialog is open.
  explicit CWaitingDlg(CWnd* parent = nullptr, HANDLE threadToResume = nullptr);
  ~CWaitingDlg() override;

  void EnalbeSystemCloseBtn() { closable_ = true; }  // call before DoModal
  void SetSyncParam(HANDLE cancelEvent) { cancelEvent_ = cancelEvent; }

  void SetCaption(const wchar_t* text);     // shown with the next step of the animation
  void ChangeCaption(const wchar_t* text);  // shown at once

  void CloseDialog();  // on any thread, at any time; the worker must not use the dialog after it

  BOOL PreTranslateMessage(MSG* message) override;  // ignores Enter, Escape and Space

 protected:
  bool GetTemplate(DialogTemplate& dialog) const override;
  BOOL OnInitDialog() override;
  void OnOK() override {}
  void OnCancel() override;  // signals the cancel event once; closes the dialog if there is none
  afx_msg void OnTimer(UINT_PTR id);
  afx_msg BOOL OnEraseBkgnd(CDC* dc);
  afx_msg void OnPaint();
  afx_msg HBRUSH OnCtlColor(CDC* dc, CWnd* control, UINT kind);
  afx_msg void OnCloseButton() { PostMessage(WM_SYSCOMMAND, SC_CLOSE); }
  DECLARE_MESSAGE_MAP()

 private:
  void ShowCaption();
  bool EndIfCloseRequested();

  CString caption_;
  bool captionChanged_ = false, closable_ = false, cancelled_ = false;
  const HANDLE threadToResume_, closeEvent_;
  HANDLE cancelEvent_ = nullptr;
  CImageButton closeButton_;
  CRect spinner_;
  UINT frame_ = 0;
};

}  // namespace controls
