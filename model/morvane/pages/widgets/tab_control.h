// A strip of tabs that switches the pages of an item dialog. It looks like the editor's categories.
#pragma once

#include "controls/widgets/tab_row.h"
#include "controls/widgets/tab_sheet.h"

namespace morvane {

using CButtonTab = controls::CZoltTab;  // a strip whose pages are in a window of their own

// Sends WM_CTRL_SELCHANGE to the parent when another tab is clicked.
class CZoltTabControl : public controls::CTabRow {
 public:
  CZoltTabControl();

  virtual void CreatePages() {}
  // The tab is as wide as its title needs. The caller owns the page, which is visible while its tab is selected. Null:
  // a tab without a page.
  void AddPage(const CString& title, CWnd* page);

  void Select(int index);  // and shows its page
  int GetCurSel() const { return selected_; }
  CRect GetItemRect(int index) const;  // empty if there is no such tab
  CRect GetEdgeRect() const;           // from the left end of the strip to the right one
  void SetEmbossedText(bool embossed) { m_bEmbossedText = embossed; }

 protected:
  void OnPicked(int index) override;
  CaptionColours GetCaptionColours(State state) const override;

 private:
  void ShowPage(int index, bool isShown);

  std::vector<CWnd*> m_pages;
  bool m_bEmbossedText = false;
};

}  // namespace morvane
