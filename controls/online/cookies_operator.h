// The cookies of the web account: one store for the whole program. Call it on any thread.
#pragma once

#include "platform/net/request.h"

namespace controls {

class CCookiesOperator {
 public:
  static void ClearCookies();
  // Adds the reply's cookies; a new one replaces another of the same name.
  static void GetCookies(const HttpReply& reply);
  static void SetCookies(HttpRequest& request);  // adds the stored cookies, unless the request has some
};

}  // namespace controls
