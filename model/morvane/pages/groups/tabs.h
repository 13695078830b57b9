// Pages and rows for the tabs that the phone has above a screen.
#pragma once

#include "controls/widgets/drop_button.h"
#include "model/morvane/pages/engine/item_page.h"
#include "model/morvane/pages/engine/row_kinds.h"

namespace morvane {

// The picture that was changed or clicked last decides how many tabs the phone shows.
class TabCountRow : public ScreenRow {
 public:
  using ScreenRow::ScreenRow;
  bool OnCommand(int id, int code) override;

 protected:
  void OnEdited() override;
  void Reset() override;

 private:
  int GetTabCount() const;
};

// The picture of a tab's title. A reset restores the picture or colour that the page found. While the theme lacks the
// item, the row shows the phone's own picture.
class TabPictureRow : public ItemRow {
 public:
  TabPictureRow(CItemPage& page, const PageRow& about);
  void Show(const ThemeItems& items) override;

 protected:
  void OnEdited() override;
  void Reset() override;

 private:
  const ScreenPicture m_phones;
  OriginalValue m_original;  // the path; empty for a colour
};

// The title pictures of six applications. One row is seen: that of the selected tab.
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
