// The edit pane: a tab for each sheet of the editor's layout, in it one for each category, and on a category's page its
// modules. Picking a category shows its screen on the phone.
#pragma once

#include "model/morvane/shell/edit_module_wnd.h"
#include "model/morvane/shell/tab_container.h"

namespace morvane {

class CThemeEditWnd : public CTabWndContainer {
 public:
  CThemeEditWnd() { m_strClassName = L"ThemeEditWnd"; }

 protected:
  void InitTabBar(CTabBarWnd& bar) override;
  std::vector<std::unique_ptr<CZoltWnd>> CreatePageObjects() override;
  CRect GetPageRect(const CRect& client, int barHeight) const override;
  void OnPageActivated() override;
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()
};

class CThemeEditTabSheetWnd : public CTabWndContainer {
 public:
  explicit CThemeEditTabSheetWnd(const CString& name) : m_categories(GetCategories(name)) {
    m_strClassName = L"ThemeEditTabSheetWnd";
  }
  void ShowScreen();  // shows the current category's screen on the phone

 protected:
  void InitTabBar(CTabBarWnd& bar) override;
  std::vector<std::unique_ptr<CZoltWnd>> CreatePageObjects() override;
  CRect GetPageRect(const CRect& client, int barHeight) const override;
  void OnPageActivated() override { ShowScreen(); }
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  const std::vector<CThemeEditCategoryWndInfo> m_categories;
};

class CThemeEditCategoryWnd : public controls::CZoltScrollWnd {
 public:
  explicit CThemeEditCategoryWnd(const CThemeEditCategoryWndInfo& info) : m_info(info) {
    m_strClassName = L"ThemeEditCategoryWnd";
  }

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnSize(UINT type, int cx, int cy);
  DECLARE_MESSAGE_MAP()

 private:
  void PlaceModules(int width);

  const CThemeEditCategoryWndInfo m_info;
  std::vector<std::unique_ptr<CEditModuleWnd>> m_modules;
};

}  // namespace morvane
