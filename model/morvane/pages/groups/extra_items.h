// The theme's items that belong to no screen of the phone. The user selects an item by its name.
#pragma once

#include "controls/widgets/drop_button.h"
#include "controls/widgets/group_box.h"
#include "model/morvane/pages/engine/item_page.h"

namespace morvane {

class CTabExtraCompDlg : public CItemPage {
  DECLARE_DYNCREATE(CTabExtraCompDlg)

 public:
  CTabExtraCompDlg() : CItemPage(GetPageTable(L"CTabExtraCompDlg")) {}
  BOOL OnInitDialog() override;
  void LoadSections() override;

  // The page shows "dock_left_bg_image" as "Dock Left Bg" and "Image".
  struct Title {
    CString group, caption;
  };
  static Title MakeTitle(const CString& itemName);

 protected:
  BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;
  afx_msg void OnDrawItem(int id, DRAWITEMSTRUCT* item);
  afx_msg LRESULT OnSelChange(WPARAM, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  void SelectItem();
  void PickItemColor();
  void ImportPicture();

  CString m_name;  // of the selected item; empty if there is none
  controls::CDropButton m_names;
  controls::CGroupBox m_group;
  controls::ZoltStatic m_label, m_caption;
  ItemField m_sample;
};

}  // namespace morvane
