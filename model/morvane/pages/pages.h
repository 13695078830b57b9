// All pages of theme items. The table with a page's name, as `CScreenDialingDlg.txt`, lists its rows. Pages that do
// more than their tables say come from `groups/`.
#pragma once

#include "controls/widgets/drop_button.h"
#include "model/morvane/pages/engine/category_page.h"
#include "model/morvane/pages/groups/extra_items.h"
#include "model/morvane/pages/groups/rare_rows.h"
#include "model/morvane/pages/groups/sub_menu_list.h"
#include "model/morvane/pages/groups/tabs.h"
#include "model/morvane/pages/groups/thumbnail.h"
#include "model/morvane/pages/groups/tone.h"

namespace morvane {

// The pages without a class of their own.
#define ITEM_PAGE(name)                            \
  class name : public CItemPage {                  \
    DECLARE_DYNCREATE(name)                        \
   public:                                         \
    name() : CItemPage(GetPageTable(L"" #name)) {} \
  };
#include "item_pages/plain_classes.inc"
#undef ITEM_PAGE

std::unique_ptr<CItemPage> MakeItemPage(const CString& className);  // one of `pages.txt`

// Pages that hold others, in the tabs that `categories.txt` lists.
// clang-format off
#define CATEGORY_PAGES(PAGE) \
  PAGE(CTabThemeIconDlg) PAGE(CTabSubMenuDlg) PAGE(CTabScreenDlg) PAGE(CTabMainMenuDlg) PAGE(CTabDialScreenDlg) \
  PAGE(CTabBarDlg) PAGE(CTabIdleDlg) PAGE(CTabPopUpDlg) PAGE(CTabConDlg)
// clang-format on

#define CATEGORY_PAGE(name)           \
  class name : public CCategoryPage { \
    DECLARE_DYNCREATE(name)           \
   public:                            \
    name();                           \
  };
CATEGORY_PAGES(CATEGORY_PAGE)
#undef CATEGORY_PAGE

// Has a drop-down list in place of the tabs.
class CTabInputBoxDlg : public CCategoryPage {
  DECLARE_DYNCREATE(CTabInputBoxDlg)
 public:
  CTabInputBoxDlg();
  UINT GetDialog() const override { return 105; }
  BOOL OnInitDialog() override;
  void NotifyCurrentScreen(int index) override;

 private:
  controls::ZoltStatic m_label;
  controls::CDropButton m_boxes;
};

}  // namespace morvane
