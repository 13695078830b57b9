// Questions in skinned windows. DoModal returns IDOK when the user confirms.
#pragma once

#include "companions/skarda/skarda.h"
#include "platform/classes/dialog.h"

namespace tavrix {

class CWarnDlg : public CDialog {
 protected:
  // `window` and `element` are names in the style file; the element gets `text`.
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

// Says that a model needs a newer suite. If the user confirms, the main window gets WM_START_SUITE_UPDATE.
class CDllUpdateWarnDlg : public CWarnDlg {
 public:
  explicit CDllUpdateWarnDlg(bool isInstall, CWnd* parent = nullptr);  // false: for an upgrade

 protected:
  void OnOK() override;
};

// Asks whether to change the model, which closes the theme.
class CChangeModelWarnDlg : public CWarnDlg {
 public:
  CChangeModelWarnDlg(CWnd* parent, const CString& model);
};

// Asks whether to try again, after an upgrade found no connection.
class CAutoUpdateForDllFailDlg : public CWarnDlg {
 public:
  explicit CAutoUpdateForDllFailDlg(CWnd* parent);
};

}  // namespace tavrix
