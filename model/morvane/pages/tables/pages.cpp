#include "model/morvane/pages/tables/pages.h"

namespace morvane {

IMPLEMENT_DYNCREATE(CScreenDialingDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenTalkingDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenIncomingTelDlg, CItemPage)
IMPLEMENT_DYNCREATE(CToggleDialog, CItemPage)
IMPLEMENT_DYNCREATE(CTabIconBar, CItemPage)
IMPLEMENT_DYNCREATE(CTabListSubMenuDlg, CItemPage)
IMPLEMENT_DYNCREATE(CMainMenuThirdDlg, CItemPage)

namespace {
#include "item_pages/categories.inc"
}

IMPLEMENT_DYNCREATE(CTabDialScreenDlg, CCategoryPage)
CTabDialScreenDlg::CTabDialScreenDlg() : CCategoryPage(kCTabDialScreenDlgTabs) {}

}  // namespace morvane
