// The base of the launcher's pop-ups, and its message box.
#pragma once

#include "controls/dialogs/shinning_dlg.h"
#include "controls/widgets/image_button.h"

namespace tavrix {

// Has the size of its background picture, and stands in the middle of its owner. Derived classes draw in WM_PAINT:
// texts on the upper 96 pixels, progress and buttons on the grey part below.
class CZoltPopupDlg : public controls::CShinningDlg {
  DECLARE_DYNAMIC(CZoltPopupDlg)

 public:
  using CShinningDlg::CShinningDlg;  // (parent), or (template, parent)

  BOOL PreTranslateMessage(MSG* message) override;  // Enter and Escape do not close it

 protected:
  virtual LRESULT OnPauseDownload() { return 0; }  // for the buttons of a `CZoltProgressCtrl` in the pop-up
  virtual LRESULT OnResumeDownload() { return 0; }

  BOOL OnInitDialog() override;
  afx_msg BOOL OnEraseBkgnd(CDC* dc);
  DECLARE_MESSAGE_MAP()

 private:
  afx_msg LRESULT OnProgressPause(WPARAM, LPARAM) { return OnPauseDownload(); }
  afx_msg LRESULT OnProgressResume(WPARAM, LPARAM) { return OnResumeDownload(); }
};

// A text with the button "confirm", or with "yes" and "no".
class CZoltMsgDlg : public CZoltPopupDlg {
 public:
  enum Style { kConfirm, kYesNo };
  enum Answer { kNo, kYes, kConfirmed };  // in a question Escape means no

  using CZoltPopupDlg::CZoltPopupDlg;
  Answer ShowMessage(const CString& text, Style style);

  BOOL PreTranslateMessage(MSG* message) override;

 protected:
  BOOL OnInitDialog() override;
  void OnCancel() override;
  afx_msg void OnPaint();
  afx_msg void OnButton(UINT id);
  DECLARE_MESSAGE_MAP()

 private:
  void AddButton(int left, UINT text, UINT id, controls::CZoltButton& button);
  void End(Answer answer);

  CString text_;
  Style style_ = kConfirm;
  Answer answer_ = kNo;
  controls::CZoltButton confirm_, yes_, no_;
};

}  // namespace tavrix
