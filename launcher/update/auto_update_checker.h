// Learns whether there is a newer suite, and hands over to the updater when the user wants it.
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
  ~CAutoUpdateChecker();  // ends a check that is running, at once

  // True: the updater was started, and waits for the end of the launcher.

  // Asks about what an earlier check has found, and the server whether it still has it. Unless that leads to an update,
  // a new check begins behind the user's back; its result is for the next start.
  bool CheckAtStartup();
  // Asks the server and tells the user, who can do nothing in `parent` meanwhile. `askToLeave` is asked when he wants
  // the update.
  bool CheckNow(CWnd* parent, const std::function<bool()>& askToLeave);

 private:
  bool LaunchUpdater() const;

  HANDLE thread_ = nullptr;
  TransferControl control_;
};

// What the updater is told, argument by argument.
std::vector<CString> GetUpdaterArguments();

}  // namespace tavrix
