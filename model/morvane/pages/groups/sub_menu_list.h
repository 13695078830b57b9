// The page of a sub-menu's list. Two invisible controls still work: a field for the width of the scroll bar, and a
// button that copies the left soft key's look to the right one.
#pragma once

#include "model/morvane/pages/engine/item_page.h"

namespace morvane {

class CSubMenuListDlg : public CItemPage {
  DECLARE_DYNCREATE(CSubMenuListDlg)
 public:
  enum : int { kApplySoftKey = 1400, kScrollBarWidth = 1006 };

  CSubMenuListDlg() : CItemPage(GetPageTable(L"CSubMenuListDlg")) {}
  BOOL OnInitDialog() override;
  BOOL PreTranslateMessage(MSG* message) override;  // Enter applies the typed width
  void LoadSections() override;

 protected:
  afx_msg void ApplyLskToRsk();
  afx_msg void OnWidthTyped();  // refuses a width that is too large; a small one may still grow while it is typed
  afx_msg void CheckScrollBarWidth();
  DECLARE_MESSAGE_MAP()

 private:
  bool IsRskSameAsLsk() const;
  bool ReserveSoftKeyPicture(const CUIFilledArea& filler, const CString& filledArea) const;
  void RefuseWidth(const wchar_t* message, int limit);

  CString m_width;  // the last accepted one; destroyed after the field, which is checked as it loses the focus
  CButton m_apply;
  CEdit m_edit;
};

}  // namespace morvane
