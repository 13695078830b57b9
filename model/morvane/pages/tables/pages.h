// The pages of theme items. What stands on each is in the table of its name, `CScreenDialingDlg.txt`.
#pragma once

#include "model/morvane/pages/engine/category_page.h"

namespace morvane {

#define ITEM_PAGE(name)                            \
  class name : public CItemPage {                  \
    DECLARE_DYNCREATE(name)                        \
   public:                                         \
    name() : CItemPage(GetPageTable(L"" #name)) {} \
  };

ITEM_PAGE(CScreenDialingDlg)
ITEM_PAGE(CScreenTalkingDlg)
ITEM_PAGE(CScreenIncomingTelDlg)
ITEM_PAGE(CToggleDialog)
ITEM_PAGE(CTabIconBar)
ITEM_PAGE(CTabListSubMenuDlg)
ITEM_PAGE(CMainMenuThirdDlg)

#undef ITEM_PAGE

// Their tabs are in `categories.txt`.
class CTabDialScreenDlg : public CCategoryPage {
  DECLARE_DYNCREATE(CTabDialScreenDlg)
 public:
  CTabDialScreenDlg();
};

}  // namespace morvane
