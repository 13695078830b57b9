// Logs the web account in and out. Blocks: call it on a worker thread.
#pragma once

#include "platform/net/request.h"

namespace controls {

enum LoginResult {
  kLoginNetworkError = -1,
  kLoginRefused,
  kLoginNeedsRegistration,  // the user's mail address is not registered
  kLoginNeedsActivation,
  kLoginDone,
};

class CLoginController {
 public:
  // Stores the server's cookies in CCookiesOperator. kLoginRefused if one of the texts is empty.
  LoginResult Login(const CString& address, const CString& user, const CString& password,
                    const TransferControl& control = {}) const;

  // Sends no cookies, and clears the stored ones when the server has answered. False if it does not answer.
  bool Logout(const CString& address, const TransferControl& control = {}, TimeLimits limits = {}) const;
};

}  // namespace controls
