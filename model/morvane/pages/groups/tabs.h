// Pages of the tabs that the phone has above a screen.
#pragma once

#include "controls/widgets/drop_button.h"
#include "model/morvane/pages/engine/item_page.h"

namespace morvane {

// The phone shows as many tabs as the picture belongs to that was changed or clicked last.
class CNewTabBar : public CItemPage {
  DECLARE_DYNCREATE(CNewTabBar)
 public:
  CNewTabBar() : CItemPage(GetPageTable(L"CNewTabBar")) {}

 protected:
  BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;
  void OnScreenPictureChanged(const PageRow& row) override;
};

// The title pictures of six applications. One row stands for the tab that is chosen.
class CTabBarDlg1 : public CItemPage {
  DECLARE_DYNCREATE(CTabBarDlg1)
 public:
  CTabBarDlg1() : CItemPage(GetPageTable(L"CTabBarDlg1")) {}
  BOOL OnInitDialog() override;

 protected:
  BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;
  afx_msg LRESULT OnApplicationChosen(WPARAM application, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  void LoadTabTitles();
  void ChooseTab(int tab);

  controls::CDropButton m_applications;
  std::vector<CString> m_titles;  // of all tabs
};

}  // namespace morvane
