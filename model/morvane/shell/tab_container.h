// Pages with a strip of tabs above them. Exactly one page is shown.
#pragma once

#include <memory>

#include "model/morvane/shell/tab_bar.h"

namespace morvane {

class CTabWndContainer : public controls::CZoltWnd {
 public:
  void Refresh();            // creates tabs and pages anew, and shows the first page
  void ShowPage(int index);  // ignored if there is no such page

 protected:
  CTabWndContainer() { m_strClassName = L"TabWndContainer"; }

  virtual void InitTabBar(CTabBarWnd& bar) = 0;
  virtual std::vector<std::unique_ptr<CZoltWnd>> CreatePageObjects() = 0;
  virtual CRect GetPageRect(const CRect& client, int barHeight) const = 0;
  virtual void OnPageActivated() {}  // the user has picked another tab

  int GetCurrentPage() const { return current_; }
  CZoltWnd* GetPage(int index) const;  // null if there is none

  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg LRESULT OnTabSelected(WPARAM index, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  CRect GetPageRect() const;

  CTabBarWnd bar_;
  std::vector<std::unique_ptr<CZoltWnd>> pages_;
  int current_ = -1;
};

}  // namespace morvane
