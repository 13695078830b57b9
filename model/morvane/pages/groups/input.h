// Pages of input boxes and their lists with rows that only some phones have.
#pragma once

#include "model/morvane/pages/engine/item_page.h"

namespace morvane {

// Date and time stand above the input box, if the phone has a bar for them.
class CInputBoxDialerDlg : public CItemPage {
  DECLARE_DYNCREATE(CInputBoxDialerDlg)
 public:
  CInputBoxDialerDlg() : CItemPage(GetPageTable(L"CInputBoxDialerDlg")) {}
  BOOL OnInitDialog() override;
};

// Some lists have no background of their own.
class CSubMenuInlineListDlg : public CItemPage {
  DECLARE_DYNCREATE(CSubMenuInlineListDlg)
 public:
  CSubMenuInlineListDlg() : CItemPage(GetPageTable(L"CSubMenuInlineListDlg")) {}
  BOOL OnInitDialog() override;
};

}  // namespace morvane
