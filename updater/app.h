// `Pellor` brings the suite to a newer version. It can't yet: it says so, and ends with 1.
#pragma once

#include "platform/classes/app.h"

namespace pellor {

class CPellorApp : public CWinApp {
 public:
  BOOL InitInstance() override;
  int ExitInstance() override { return 1; }
};

}  // namespace pellor
