// The page of a sub-menu's list. What its table hides can do more than the table says: a field takes the width of the
// scroll bar, and a button gives the right soft key all that the left one has.
#pragma once

#include "model/morvane/pages/engine/item_page.h"

namespace morvane {

class CSubMenuListDlg : public CItemPage {
  DECLARE_DYNCREATE(CSubMenuListDlg)
 public:
  enum : int { kApplySoftKey = 1400, kScrollBarWidth = 1006 };

  CSubMenuListDlg() : CItemPage(GetPageTable(L"CSubMenuListDlg")) {}
  BOOL OnInitDialog() override;
  BOOL PreTranslateMessage(MSG* message) override;  // Enter ends the typing of a width
  void LoadSections() override;

 protected:
  afx_msg void ApplyLskToRsk();
  afx_msg void OnWidthTyped();  // it can be too large at once, but too small only in the end
  afx_msg void CheckScrollBarWidth();
  DECLARE_MESSAGE_MAP()

 private:
  bool IsRskSameAsLsk() const;
  bool ReserveSoftKeyPicture(const CUIFilledArea& filler, const CString& filledArea) const;
  void RefuseWidth(const wchar_t* message, int limit);

  CButton m_apply;
  CEdit m_edit;
  CString m_width;  // the last one that was accepted
};

}  // namespace morvane
