// Asks after an install whether to use the new model now.
#pragma once

#include "launcher/popups/popup_dlg.h"
#include "launcher/popups/small_controls.h"

namespace tavrix {

class CModelInstallCompleteDlg : public CZoltPopupDlg {
 public:
  CModelInstallCompleteDlg(const CString& model, CWnd* parent) : CZoltPopupDlg(parent), model_(model) {}

  bool AskToUseNow();  // false, too, when the dialog is closed without its button

  BOOL PreTranslateMessage(MSG* message) override;

 protected:
  BOOL OnInitDialog() override;
  afx_msg void OnPaint();
  afx_msg void OnChoice(UINT id);
  DECLARE_MESSAGE_MAP()

 private:
  void Choose(bool now);

  const CString model_;
  CZoltRadionButton now_, later_;
  controls::CZoltButton confirm_;
};

}  // namespace tavrix
