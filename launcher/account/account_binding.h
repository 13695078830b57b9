// The web account in the main window: a button with its name, a menu, and their commands.
#pragma once

#include <memory>

#include "controls/widgets/caption_button.h"
#include "controls/widgets/menu.h"
#include "launcher/account/saved_account.h"

namespace tavrix {

class AccountBinding {
 public:
  explicit AccountBinding(CWnd& frame);
  ~AccountBinding();

  void Create();
  void Place(int right);  // right edge of the main window
  bool IsBound() const { return isBound_; }

  void OnAccountButton();  // opens the menu, or the login while no account is bound
  void OnUnbind() { UnbindAccount(false); }
  void OnSwitch();
  void OnLoginResult(const CString& user);  // WM_ACCOUNT_LOGIN_RESULT

  void End();  // when the main window closes; LogOutAtEnd logs out later

 private:
  class AutoLogin;

  bool BindAccount();
  bool UnbindAccount(bool switching);  // false: the account is still bound, and the user knows why
  void ShowAccount(const CString& user);

  CWnd& frame_;
  controls::CZoltLoginBtn button_;
  controls::TMenu menu_;
  CString user_;  // shown on the button
  bool isBound_ = false;
  std::unique_ptr<AutoLogin> autoLogin_;  // binds the old account again after a cancelled switch
};

// Logs out if an account was bound when the main window closed. Call it last: a silent server takes two seconds.
void LogOutAtEnd();

}  // namespace tavrix
