// `Pellor` installs a newer suite. The launcher starts it and ends; after the update it starts the launcher again.
#pragma once

#include "platform/classes/app.h"

namespace pellor {

class CPellorApp : public CWinApp {
 public:
  BOOL InitInstance() override;  // runs the whole update; returns FALSE, so that the program ends
};

}  // namespace pellor
