#include "updater/app.h"

#include <cstdio>

#include "companions/quorle/log.h"

namespace pellor {

BOOL CPellorApp::InitInstance() {
  LOG_Init();
  LOG_Info(L">>>>>>Pellor application started.");
  std::fputs("Pellor cannot update the suite yet.\n", stderr);
  LOG_Free();
  return FALSE;
}

}  // namespace pellor
