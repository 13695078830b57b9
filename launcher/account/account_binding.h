// The web account in the main window: the button with its name, the menu below it, and what both do.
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

  void Create();          // button and menu
  void Place(int right);  // the edge of the window
  bool IsBound() const { return isBound_; }

  void OnAccountButton();  // its menu, or the login
  void OnUnbind() { UnbindAccount(false); }
  void OnSwitch();
  void OnLoginResult(const CString& user);  // WM_ACCOUNT_LOGIN_RESULT

  void End();  // of the main window; the log-out is left to LogOutAtEnd

 private:
  class AutoLogin;

  bool BindAccount();
  bool UnbindAccount(bool switching);  // false: it is still bound, and the user knows why
  void ShowAccount(const CString& user);

  CWnd& frame_;
  controls::CZoltLoginBtn button_;
  controls::TMenu menu_;
  CString user_;  // as the button shows it
  bool isBound_ = false;
  std::unique_ptr<AutoLogin> autoLogin_;  // after a switch that was cancelled
};

// The program's last work, since a silent server costs two seconds. Nothing without a bound account.
void LogOutAtEnd();

}  // namespace tavrix
