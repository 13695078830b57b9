// A page of an input box with rows that only some phones have.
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

}  // namespace morvane
