/*
 * Brings the generated tables and classes into the program and makes item pages by class name.
 * tables.inc opens its own namespaces and so comes before morvane; the class lists are included
 * inside it. ITEM_PAGE and CATEGORY_PAGE implement the runtime classes, the latter with a
 * constructor that passes on the category's tabs.
 */
#include "model/morvane/pages/pages.h"

#include <algorithm>

#include "item_pages/tables.inc"

namespace morvane {

std::span<const PageTable> GetPageTables() {
  return kPageTables;
}

#define ITEM_PAGE(name) IMPLEMENT_DYNCREATE(name, CItemPage)
#include "item_pages/plain_classes.inc"

namespace {
#include "item_pages/classes.inc"
}

// The name must be one that pages.txt lists. MFC keeps class names as narrow strings, hence the
// conversion.
std::unique_ptr<CItemPage> MakeItemPage(const CString& className) {
  const auto* const page = std::find_if(std::begin(kPages), std::end(kPages), [name = ToUtf8(className)](auto* each) {
    return name == each()->m_lpszClassName;
  });
  return std::unique_ptr<CItemPage>(static_cast<CItemPage*>((*page)()->CreateObject()));
}

#define CATEGORY_PAGE(name)                \
  IMPLEMENT_DYNCREATE(name, CCategoryPage) \
  name::name() : CCategoryPage(k##name##Tabs) {}

CATEGORY_PAGES(CATEGORY_PAGE)
CATEGORY_PAGE(CTabInputBoxDlg)

BOOL CTabInputBoxDlg::OnInitDialog() {
  CCategoryPage::OnInitDialog();
  m_tabs.ShowWindow(SW_HIDE);
  m_label.SubclassDlgItem(1282, this);
  m_label.SetWndText(LoadResString(1282));
  m_boxes.CreateFormButton(1022, this, TRUE);
  for (const CString& title : GetTitles()) m_boxes.AddString(title);
  m_boxes.SetCurSel(0);
  return TRUE;
}

void CTabInputBoxDlg::NotifyCurrentScreen(int index) {
  // The tabs are hidden behind the list of boxes, but their selection still follows the index.
  m_tabs.SetCurSel(index);
  CCategoryPage::NotifyCurrentScreen(index);
}

}  // namespace morvane
