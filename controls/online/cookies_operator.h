// The cookies of the web account, one store for the whole program. From any thread.
#pragma once

#include "platform/net/request.h"

namespace controls {

class CCookiesOperator {
 public:
  static void ClearCookies();
  static void GetCookies(const HttpReply& reply);  // adds what it sets; of equal names the last one counts
  static void SetCookies(HttpRequest& request);    // unless it has cookies already
};

}  // namespace controls
