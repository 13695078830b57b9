// Pages of the idle screen and the main menu that do more than their tables say.
#pragma once

#include "model/morvane/pages/engine/item_page.h"
#include "model/morvane/pages/widgets/check.h"

namespace morvane {

// In landscape the pictures belong to another menu of the phone.
class CMainMenuMatrixDlg : public CItemPage {
  DECLARE_DYNCREATE(CMainMenuMatrixDlg)
 public:
  CMainMenuMatrixDlg() : CItemPage(GetPageTable(L"CMainMenuMatrixDlg")) {}

 protected:
  int GetControlType(const PageRow& row) const override;
};

// The time may have a border. Who takes it away and wants it back gets the colour that it had.
class CTabIdleScreenDigitalDlg : public CItemPage {
  DECLARE_DYNCREATE(CTabIdleScreenDigitalDlg)
 public:
  CTabIdleScreenDigitalDlg() : CItemPage(GetPageTable(L"CTabIdleScreenDigitalDlg")) {}
  BOOL OnInitDialog() override;

 protected:
  BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;

 private:
  CString GetBorder() const;
  void ShowBorder();
  void SwitchBorder();

  CCheck m_tick;
  CString m_color;
};

}  // namespace morvane
