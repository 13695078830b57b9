// The pages of one category of screens, a tab for each that the phone has.
#pragma once

#include <memory>
#include <span>

#include "model/morvane/pages/dialogs/category_dialog_base.h"
#include "model/morvane/pages/engine/item_page.h"

namespace morvane {

struct CategoryTab {
  UINT title;  // a text of the module
  const CRuntimeClass* (*page)();
};

class CCategoryPage : public CCategoryDialogBase {
  DECLARE_DYNAMIC(CCategoryPage)

 public:
  explicit CCategoryPage(std::span<const CategoryTab> tabs);

  void Attach(CVQThemeManager* manager, CWnd* preview);  // for all pages; comes before CreateIn
  BOOL CreateIn(CWnd* parent);

  bool ContainsScreen(const CString& id) const;
  void ShowScreen(const CString& id);  // its tab, and the preview hears of it
  CString GetCurrentScreen() const { return m_screen; }

  BOOL OnInitDialog() override;
  BOOL PreTranslateMessage(MSG* message) override;
  void NotifyCurrentScreen(int index) override;

 private:
  struct Tab {
    CString title;
    std::unique_ptr<CItemPage> page;
  };
  const Tab* FindTab(const CString& screen) const;
  void AddTabs();
  void RefreshCurrentScreen();

  std::vector<Tab> m_pages;
  CWnd* m_preview = nullptr;
  CString m_screen;
};

}  // namespace morvane
