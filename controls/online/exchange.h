// Waits for a server without blocking the windows: the exchange runs on a worker thread.
//
//   bool done = false;
//   const auto logOut = [&](const TransferControl& control) { done = CLoginController().Logout(address, control); };
//   if (!RunExchange(this, logOut)) return;  // the user has cancelled
#pragma once

#include <functional>

#include "platform/classes/wnd.h"
#include "platform/net/control.h"

namespace controls {

// Calls `exchange` on a worker thread, and returns when it has ended. False if the user has cancelled. The waiting
// dialog opens at once with a caption, and after half a second without one: most exchanges are shorter.
bool RunExchange(CWnd* parent, const std::function<void(const TransferControl& control)>& exchange,
                 const CString& caption = {});

}  // namespace controls
