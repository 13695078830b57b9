// A page of the main menu that does more than its table says.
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
