// Asks for the name and the password of the web account until the server accepts them.
#pragma once

#include "companions/skarda/skarda.h"
#include "controls/online/login_controller.h"
#include "launcher/account/saved_account.h"
#include "platform/classes/controls.h"
#include "platform/classes/dialog.h"

namespace tavrix {

class CLoginDlg : public CDialog {
 public:
  explicit CLoginDlg(CWnd* parent);

  // The bound account, after IDOK.
  const WebAccount& GetAccount() const { return account_; }

 protected:
  BOOL OnInitDialog() override;
  void OnOK() override { OnLogin(); }  // Enter

  afx_msg LRESULT OnDirectUiNotify(WPARAM element, LPARAM event);
  afx_msg void OnFieldFocus(UINT id) { ShowFocus(id, true); }
  afx_msg void OnFieldLeft(UINT id) { ShowFocus(id, false); }
  afx_msg HBRUSH OnCtlColor(CDC* dc, CWnd* control, UINT kind);
  DECLARE_MESSAGE_MAP()

 private:
  void CreateField(CEdit& edit, UINT id, DWORD style, const wchar_t* place);
  void ShowFocus(UINT id, bool focused);
  void OnLogin();
  void ShowLoginResult(controls::LoginResult result);

  LRESULT OnLoginClick(duPlugin*, uintptr_t, uintptr_t) { return OnLogin(), 0; }
  LRESULT OnCloseClick(duPlugin*, uintptr_t, uintptr_t) { return OnCancel(), 0; }
  LRESULT OnRegister(duPlugin*, uintptr_t, uintptr_t);

  CEdit name_, password_;
  CBrush fieldBackground_;
  CString registerAddress_;
  WebAccount account_;
};

}  // namespace tavrix
