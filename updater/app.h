// `Pellor` brings the suite to its newest version. The launcher starts it, and ends; it starts the launcher again.
#pragma once

#include "platform/classes/app.h"

namespace pellor {

class CPellorApp : public CWinApp {
 public:
  BOOL InitInstance() override;  // the whole update; FALSE, so that the program ends
};

}  // namespace pellor
