// Pages of the idle screen and the main menu that do more than their tables say.
#pragma once

#include "model/morvane/pages/engine/item_page.h"

namespace morvane {

// In landscape the pictures belong to another menu of the phone.
class CMainMenuMatrixDlg : public CItemPage {
  DECLARE_DYNCREATE(CMainMenuMatrixDlg)
 public:
  CMainMenuMatrixDlg() : CItemPage(GetPageTable(L"CMainMenuMatrixDlg")) {}

 protected:
  int GetControlType(const PageRow& row) const override;
};

}  // namespace morvane
