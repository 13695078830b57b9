/*
 * Supplies the MFC run-time class data that lets pages be created by name, and the constructors of
 * the category pages. `MakeItemPage()` compares a class name with the entries of `kPages` and has
 * the matching run-time class create the page. A category page takes its tabs from a constant
 * whose name is built from the class name. `CTabInputBoxDlg` adds a drop-down list over the same
 * titles and keeps its tabs hidden but in use.
 */
#include "model/morvane/pages/tables/pages.h"

#include <algorithm>

namespace morvane {

// Pairs with `DECLARE_DYNCREATE` in the header. The macro stores the class name as text, so the
// spelling here, odd capitals included, is what `MakeItemPage()` compares with.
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
IMPLEMENT_DYNCREATE(CTabSubLCDDlg, CItemPage)
IMPLEMENT_DYNCREATE(CTabIdleScreenDigitalDlg, CItemPage)
IMPLEMENT_DYNCREATE(CSubMenuInlineListDlg, CItemPage)
IMPLEMENT_DYNCREATE(CMatrixMainMenuDlg, CItemPage)
IMPLEMENT_DYNCREATE(CLockScreenDlg, CItemPage)

namespace {
#include "item_pages/classes.inc"
}

// The caller owns the page, which has no window yet: it still needs `Attach()` and `Create()`.
std::unique_ptr<CItemPage> MakeItemPage(const CString& className) {
  const auto* const page = std::find_if(std::begin(kPages), std::end(kPages), [name = ToUtf8(className)](auto* each) {
    // Each entry is a function that returns the run-time class. Its name is a narrow string, so
    // the wanted name is converted once, in the capture. The comparison is exact, including case.
    return name == each()->m_lpszClassName;
  });
  // `CreateObject()` runs the default constructor and returns a `CObject*`, hence the cast to the
  // base class that the pages share.
  return std::unique_ptr<CItemPage>(static_cast<CItemPage*>((*page)()->CreateObject()));
}

// `CATEGORY_PAGE(CTabBarDlg)` defines a constructor that passes `kCTabBarDlgTabs`, so the constant
// must follow the class name exactly.
#define CATEGORY_PAGE(name)                \
  IMPLEMENT_DYNCREATE(name, CCategoryPage) \
  name::name() : CCategoryPage(k##name##Tabs) {}

CATEGORY_PAGE(CTabThemeIconDlg)
CATEGORY_PAGE(CTabSubMenuDlg)
CATEGORY_PAGE(CTabScreenDlg)
CATEGORY_PAGE(CTabMainMenuDlg)
CATEGORY_PAGE(CTabDialScreenDlg)
CATEGORY_PAGE(CTabBarDlg)
CATEGORY_PAGE(CTabIdleDlg)
CATEGORY_PAGE(CTabPopUpDlg)
CATEGORY_PAGE(CTabConDlg)
CATEGORY_PAGE(CTabInputBoxDlg)

BOOL CTabInputBoxDlg::OnInitDialog() {
  // Comes first, because the lines below need the tabs and the titles.
  CCategoryPage::OnInitDialog();
  // Hidden, not destroyed: `NotifyCurrentScreen()` still selects in them.
  m_tabs.ShowWindow(SW_HIDE);
  m_label.SubclassDlgItem(1282, this);
  // 1282 is both the control in the dialog and the string with its text.
  m_label.SetWndText(LoadResString(1282));
  m_boxes.CreateFormButton(1022, this, TRUE);
  for (const CString& title : GetTitles()) m_boxes.AddString(title);
  m_boxes.SetCurSel(0);
  return TRUE;
}

void CTabInputBoxDlg::NotifyCurrentScreen(int index) {
  // The hidden tabs move first, so that the base class finds them at the new index.
  m_tabs.SetCurSel(index);
  CCategoryPage::NotifyCurrentScreen(index);
}

}  // namespace morvane
