// How a thread with windows waits for a server: the exchange runs on a worker, and the windows go on.
//
//   bool done = false;
//   const auto logOut = [&](const TransferControl& control) { done = CLoginController().Logout(address, control); };
//   if (!RunExchange(this, logOut)) return;  // the user did not want to wait
#pragma once

#include <functional>

#include "platform/classes/wnd.h"
#include "platform/net/control.h"

namespace controls {

// False when the user has ended it. Without a caption the waiting dialog opens after half a second: most exchanges are
// over by then. When this returns, `exchange` has returned, too.
bool RunExchange(CWnd* parent, const std::function<void(const TransferControl& control)>& exchange,
                 const CString& caption = {});

}  // namespace controls
