// Stores the web account in the settings, encrypted with the key of this program folder.
#pragma once

#include "platform/base/text.h"

namespace tavrix {

struct WebAccount {
  CString user, password;

  bool IsComplete() const { return !user.IsEmpty() && !password.IsEmpty(); }
};

WebAccount LoadSavedAccount();  // empty when there is none, or when it cannot be read
void SaveAccount(const WebAccount& account);
inline void ClearSavedAccount() {
  SaveAccount({});
}

}  // namespace tavrix
