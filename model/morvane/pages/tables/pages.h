// The pages of theme items. What stands on each is in the table of its name, `CScreenDialingDlg.txt`; those that do
// more than that come from `groups/`.
#pragma once

#include "controls/widgets/drop_button.h"
#include "model/morvane/pages/engine/category_page.h"
#include "model/morvane/pages/groups/extra_items.h"
#include "model/morvane/pages/groups/idle_and_menu.h"
#include "model/morvane/pages/groups/input.h"
#include "model/morvane/pages/groups/sub_menu_list.h"
#include "model/morvane/pages/groups/tabs.h"
#include "model/morvane/pages/groups/thumbnail.h"
#include "model/morvane/pages/groups/tone.h"

namespace morvane {

// The class name is also the key of its table: `ITEM_PAGE(CCalendarDlg)` calls
// `GetPageTable(L"CCalendarDlg")`. Whoever renames a class must rename its table too. The
// constructor takes no arguments because MFC's dynamic creation calls the default one.
#define ITEM_PAGE(name)                            \
  class name : public CItemPage {                  \
    DECLARE_DYNCREATE(name)                        \
   public:                                         \
    name() : CItemPage(GetPageTable(L"" #name)) {} \
  };

// A name added here also needs its `IMPLEMENT_DYNCREATE` line in `pages.cpp`, which defines what
// `DECLARE_DYNCREATE` only declares.
ITEM_PAGE(CScreenDialingDlg)
ITEM_PAGE(CScreenTalkingDlg)
ITEM_PAGE(CScreenIncomingTelDlg)
ITEM_PAGE(CToggleDialog)
ITEM_PAGE(CTabIconBar)
ITEM_PAGE(CTabListSubMenuDlg)
ITEM_PAGE(CMainMenuThirdDlg)
ITEM_PAGE(GeneralListDialog)
ITEM_PAGE(CScrollListViewDialog)
ITEM_PAGE(CAlertListDialog)
ITEM_PAGE(CSubMenuForSingleLineDlg)
ITEM_PAGE(CSubMenuforCheckLIstDlg)
ITEM_PAGE(CSubmenuForThickDlg)
ITEM_PAGE(CSubMenuForMultiRowDlg)
ITEM_PAGE(CSubmenuForThickWithTabDlg)
ITEM_PAGE(CScreenPopupConfirmDlg)
ITEM_PAGE(CMainMenuCascadeDlg)
ITEM_PAGE(CTabGeneralStatusDlg)
ITEM_PAGE(CNoticeBarDlg)
ITEM_PAGE(CTabThemeUnlockInfoDlg)
ITEM_PAGE(CTabGeneralDlg)
ITEM_PAGE(CTabGeneralLandDlg)
ITEM_PAGE(CTabGeneralEditorDlg)
ITEM_PAGE(CTabGeneralTodesktopDlg)
ITEM_PAGE(CTabIdleScreenAnalogDlg)
ITEM_PAGE(CIdleScreenEditDlg)
ITEM_PAGE(CMainMenuPageDlg)
ITEM_PAGE(CMenuPopupDialog)
ITEM_PAGE(CMessageDetailDlg)
ITEM_PAGE(CScreenEditorDlg)
ITEM_PAGE(CScreenHandWriteEditorDlg)
ITEM_PAGE(CTabIMEDlg)
ITEM_PAGE(CListDimDlg)
ITEM_PAGE(CScreenPopupDlg)
ITEM_PAGE(CScreenPopupBrightDlg)
ITEM_PAGE(CInputBoxDateTimeDlg)
ITEM_PAGE(CCalendarDlg)
ITEM_PAGE(CScreenPinSettingDlg)
ITEM_PAGE(CIlineeditDlg)
ITEM_PAGE(CSubMenuMatrixDlg)
ITEM_PAGE(CTabSubLCDDlg)
ITEM_PAGE(CTabIdleScreenDigitalDlg)
ITEM_PAGE(CSubMenuInlineListDlg)
ITEM_PAGE(CMatrixMainMenuDlg)
ITEM_PAGE(CLockScreenDlg)

#undef ITEM_PAGE

std::unique_ptr<CItemPage> MakeItemPage(const CString& className);  // one of `pages.txt`

// Their tabs are in `categories.txt`.
#define CATEGORY_PAGE(name)           \
  class name : public CCategoryPage { \
    DECLARE_DYNCREATE(name)           \
   public:                            \
    name();                           \
  };

// These constructors are only declared. The macro of the same name in `pages.cpp` defines them,
// each with its own constant of tabs, so a new page needs a line in both places.
CATEGORY_PAGE(CTabThemeIconDlg)
CATEGORY_PAGE(CTabSubMenuDlg)
CATEGORY_PAGE(CTabScreenDlg)
CATEGORY_PAGE(CTabMainMenuDlg)
CATEGORY_PAGE(CTabDialScreenDlg)
CATEGORY_PAGE(CTabBarDlg)
CATEGORY_PAGE(CTabIdleDlg)
CATEGORY_PAGE(CTabPopUpDlg)
CATEGORY_PAGE(CTabConDlg)

#undef CATEGORY_PAGE

// A drop-down list in place of the tabs.
class CTabInputBoxDlg : public CCategoryPage {
  // Written out by hand, since the macro above leaves no room for overrides and members.
  DECLARE_DYNCREATE(CTabInputBoxDlg)
 public:
  // Defined by `CATEGORY_PAGE` in `pages.cpp`, like those of the other category pages.
  CTabInputBoxDlg();
  // The dialog must contain control 1282, which `OnInitDialog()` subclasses for the label.
  UINT GetDialog() const override { return 105; }
  // Hides the tabs and fills the list with their titles, the first one selected.
  BOOL OnInitDialog() override;
  // Selects the tab at `index`, though it is hidden, and then lets the base class do its part.
  void NotifyCurrentScreen(int index) override;

 private:
  // Attached to a control of the dialog, so it has to live as long as the window does.
  controls::ZoltStatic m_label;
  // Gets its entries from `GetTitles()`.
  controls::CDropButton m_boxes;
};

}  // namespace morvane
