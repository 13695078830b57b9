#include "model/morvane/pages/tables/pages.h"

#include <algorithm>

namespace morvane {

IMPLEMENT_DYNCREATE(CScreenDialingDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenTalkingDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenIncomingTelDlg, CItemPage)
IMPLEMENT_DYNCREATE(CToggleDialog, CItemPage)
IMPLEMENT_DYNCREATE(CTabIconBar, CItemPage)
IMPLEMENT_DYNCREATE(CTabListSubMenuDlg, CItemPage)
IMPLEMENT_DYNCREATE(CMainMenuThirdDlg, CItemPage)
IMPLEMENT_DYNCREATE(GeneralListDialog, CItemPage)
IMPLEMENT_DYNCREATE(CScrollListViewDialog, CItemPage)
IMPLEMENT_DYNCREATE(CAlertListDialog, CItemPage)
IMPLEMENT_DYNCREATE(CSubMenuForSingleLineDlg, CItemPage)
IMPLEMENT_DYNCREATE(CSubMenuforCheckLIstDlg, CItemPage)
IMPLEMENT_DYNCREATE(CSubmenuForThickDlg, CItemPage)
IMPLEMENT_DYNCREATE(CSubMenuForMultiRowDlg, CItemPage)
IMPLEMENT_DYNCREATE(CSubmenuForThickWithTabDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenPopupConfirmDlg, CItemPage)
IMPLEMENT_DYNCREATE(CMainMenuCascadeDlg, CItemPage)
IMPLEMENT_DYNCREATE(CTabGeneralStatusDlg, CItemPage)
IMPLEMENT_DYNCREATE(CNoticeBarDlg, CItemPage)
IMPLEMENT_DYNCREATE(CTabThemeUnlockInfoDlg, CItemPage)
IMPLEMENT_DYNCREATE(CTabGeneralDlg, CItemPage)
IMPLEMENT_DYNCREATE(CTabGeneralLandDlg, CItemPage)
IMPLEMENT_DYNCREATE(CTabGeneralEditorDlg, CItemPage)
IMPLEMENT_DYNCREATE(CTabGeneralTodesktopDlg, CItemPage)
IMPLEMENT_DYNCREATE(CTabIdleScreenAnalogDlg, CItemPage)
IMPLEMENT_DYNCREATE(CIdleScreenEditDlg, CItemPage)
IMPLEMENT_DYNCREATE(CMainMenuPageDlg, CItemPage)
IMPLEMENT_DYNCREATE(CMenuPopupDialog, CItemPage)
IMPLEMENT_DYNCREATE(CMessageDetailDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenEditorDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenHandWriteEditorDlg, CItemPage)
IMPLEMENT_DYNCREATE(CTabIMEDlg, CItemPage)
IMPLEMENT_DYNCREATE(CListDimDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenPopupDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenPopupBrightDlg, CItemPage)
IMPLEMENT_DYNCREATE(CInputBoxDateTimeDlg, CItemPage)
IMPLEMENT_DYNCREATE(CCalendarDlg, CItemPage)
IMPLEMENT_DYNCREATE(CScreenPinSettingDlg, CItemPage)
IMPLEMENT_DYNCREATE(CIlineeditDlg, CItemPage)
IMPLEMENT_DYNCREATE(CSubMenuMatrixDlg, CItemPage)

namespace {
#include "item_pages/classes.inc"
}

std::unique_ptr<CItemPage> MakeItemPage(const CString& className) {
  const auto* const page = std::find_if(std::begin(kPages), std::end(kPages), [name = ToUtf8(className)](auto* each) {
    return name == each()->m_lpszClassName;
  });
  return std::unique_ptr<CItemPage>(static_cast<CItemPage*>((*page)()->CreateObject()));
}

IMPLEMENT_DYNCREATE(CTabDialScreenDlg, CCategoryPage)
CTabDialScreenDlg::CTabDialScreenDlg() : CCategoryPage(kCTabDialScreenDlgTabs) {}

}  // namespace morvane
