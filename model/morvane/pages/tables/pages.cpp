#include "model/morvane/pages/tables/pages.h"

namespace morvane {

IMPLEMENT_DYNCREATE(CScreenDialingDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenTalkingDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenIncomingTelDlg, CItemPage)

}  // namespace morvane
