// The pages of one category of screens. Each page that the phone has a screen for gets a tab.
#pragma once

#include <memory>
#include <span>

#include "model/morvane/pages/dialogs/category_dialog_base.h"
#include "model/morvane/pages/engine/item_page.h"

namespace morvane {

struct CategoryTab {
  UINT title;  // the number of a text
  const CRuntimeClass* (*page)();
  bool anyScreen;  // true: the phone must have one of the page's screens; false: the first one
};

class CCategoryPage : public CCategoryDialogBase, public ScreenPage {
  DECLARE_DYNAMIC(CCategoryPage)

 public:
  explicit CCategoryPage(std::span<const CategoryTab> tabs);

  UINT GetDialog() const override { return 10053; }
  void Attach(CVQThemeManager* manager, CWnd* preview) override;  // attaches all pages
  CString GetScreenId() const override;                           // empty if there is no tab
  bool ContainsScreen(const CString& id) const override;
  void ShowScreen(const CString& id) override;  // and notifies the preview

  BOOL OnInitDialog() override;
  BOOL PreTranslateMessage(MSG* message) override;
  void NotifyCurrentScreen(int index) override;

 protected:
  std::vector<CString> GetTitles() const;

 private:
  struct Tab {
    CString title;
    std::unique_ptr<CItemPage> page;
    bool anyScreen;
  };
  const Tab* FindTab(const CString& screen) const;
  void DropTabs();

  std::vector<Tab> m_pages;
  CWnd* m_preview = nullptr;
};

}  // namespace morvane
