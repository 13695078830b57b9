// Checks whether there is a newer suite, and starts the updater if the user agrees.
#pragma once

#include <functional>

#include "launcher/update/new_version.h"
#include "platform/classes/wnd.h"
#include "platform/net/control.h"

namespace tavrix {

class CAutoUpdateChecker {
 public:
  CAutoUpdateChecker() = default;
  CAutoUpdateChecker(const CAutoUpdateChecker&) = delete;
  CAutoUpdateChecker& operator=(const CAutoUpdateChecker&) = delete;
  ~CAutoUpdateChecker();  // stops a running check at once

  // Both return true when the updater was started: the launcher must then end.

  // Offers the version that an earlier check found. Starts the updater if the user agrees and the server still has it;
  // else checks in the background, for the next start.
  bool CheckAtStartup();
  // Checks now, and shows the result; `parent` is disabled meanwhile. `askToLeave` asks about unsaved work.
  bool CheckNow(CWnd* parent, const std::function<bool()>& askToLeave);

 private:
  bool LaunchUpdater() const;

  HANDLE thread_ = nullptr;
  TransferControl control_;
};

// The arguments for the updater.
std::vector<CString> GetUpdaterArguments();

}  // namespace tavrix
