// Binds the web account. Blocks until the server has answered: for workers.
#pragma once

#include "platform/net/request.h"

namespace controls {

enum LoginResult {
  kLoginNetworkError = -1,
  kLoginRefused,
  kLoginNeedsRegistration,  // of the user's mail address
  kLoginNeedsActivation,
  kLoginDone,
};

class CLoginController {
 public:
  // The cookies that the server sets go into the store. Refused when one of the texts is empty.
  LoginResult Login(const CString& address, const CString& user, const CString& password,
                    const TransferControl& control = {}) const;

  // Carries no cookies, and empties the store once the server has answered. False when it does not.
  bool Logout(const CString& address, const TransferControl& control = {}, TimeLimits limits = {}) const;
};

}  // namespace controls
