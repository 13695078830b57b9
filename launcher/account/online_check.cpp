#include "launcher/account/online_check.h"

#include "controls/dialogs/zolt_message_box.h"
#include "controls/online/exchange.h"
#include "controls/online/internet_operate.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/classes/message_box.h"

using namespace controls;

namespace tavrix {

bool CheckOnline(CWnd* parent) {
  INTERNET_STATE state = INTERNET_STATE_OFFLINE;
  const CInternetOperate internet;
  if (!RunExchange(parent, [&](const TransferControl& control) { state = internet.CheckInternet(0, control); }))
    return false;
  if (state == INTERNET_STATE_ONLINE) return true;
  const UINT text = state == INTERNET_STATE_OFFLINE ? kTryLater : kServerIsBusy;
  ZoltMessageBox(LoadAppString(text), LoadAppString(kMessageTitle), MB_OK, parent);
  return false;
}

}  // namespace tavrix
