// Questions in windows of the skin. DoModal gives IDOK when the user confirmed.
#pragma once

#include "companions/skarda/skarda.h"
#include "platform/classes/dialog.h"

namespace tavrix {

class CWarnDlg : public CDialog {
 protected:
  // With a text for one of the window's elements.
  CWarnDlg(const wchar_t* window, CWnd* parent, const wchar_t* element = L"", const CString& text = {});

  BOOL OnInitDialog() override;
  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  DECLARE_MESSAGE_MAP()

 private:
  LRESULT OnConfirm(duPlugin*, uintptr_t, uintptr_t) { return OnOK(), 0; }
  LRESULT OnRefuse(duPlugin*, uintptr_t, uintptr_t) { return OnCancel(), 0; }

  const wchar_t *const window_, *const element_;
  const CString text_;
};

// A model needs a newer suite. Confirmed, it asks the main window for the suite's update, with WM_START_SUITE_UPDATE.
class CDllUpdateWarnDlg : public CWarnDlg {
 public:
  explicit CDllUpdateWarnDlg(bool isInstall, CWnd* parent = nullptr);  // or an upgrade

 protected:
  void OnOK() override;
};

class CChangeModelWarnDlg : public CWarnDlg {
 public:
  CChangeModelWarnDlg(CWnd* parent, const CString& model);
};

// An upgrade found no connection: whether to try again.
class CAutoUpdateForDllFailDlg : public CWarnDlg {
 public:
  explicit CAutoUpdateForDllFailDlg(CWnd* parent);
};

}  // namespace tavrix
