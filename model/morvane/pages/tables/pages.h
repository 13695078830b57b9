// The pages of theme items. What stands on each is in the table of its name, `CScreenDialingDlg.txt`.
#pragma once

#include "model/morvane/pages/engine/item_page.h"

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

#undef ITEM_PAGE

}  // namespace morvane
