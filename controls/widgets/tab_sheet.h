// A strip of tabs, and a sheet that shows the page of the selected tab.
//
//   sheet.SetButtonTab(&tabs), tabs.SetTabSheet(&sheet), tabs.InitTabInfo(look);
//   for each page, a child of the sheet:  sheet.AddPage(title, page, 0);
//   tabs.AddTabItems(titles);
//   sheet.SetRect();                      // places the pages, shows the first one
#pragma once

#include "controls/widgets/tab_row.h"
#include "platform/classes/dialog.h"

namespace controls {

struct tagTabInfo {
  int nStripWidth = 0;  // shared among the tabs, including the ends
  int nTabHeight = 0;

  // Pictures of the skin; 0: none
  int nTabNormalPic = 0, nTabHoverPic = 0, nTabSelectedPic = 0;
  int nBackgroundPic = 0;
  int nLeftEdgeNormalPic = 0, nLeftEdgeHoverPic = 0, nLeftEdgeSelectedPic = 0;
  int nRightEdgeNormalPic = 0, nRightEdgeHoverPic = 0, nRightEdgeSelectedPic = 0;  // as wide as the left ones
  int nSeparatorPic = 0, nSeparatorHoverPic = 0, nSeparatorSelectedPic = 0;        // only the first one is drawn
};

// The strip of the editor's categories.
inline constexpr tagTabInfo kCategoryTabs = {.nTabHeight = 40,
                                             .nTabNormalPic = 9249,
                                             .nTabHoverPic = 9247,
                                             .nTabSelectedPic = 9248,
                                             .nBackgroundPic = 9253,
                                             .nLeftEdgeNormalPic = 9253,
                                             .nLeftEdgeHoverPic = 9254,
                                             .nLeftEdgeSelectedPic = 9256,
                                             .nRightEdgeNormalPic = 9257,
                                             .nRightEdgeHoverPic = 9259,
                                             .nRightEdgeSelectedPic = 9259,
                                             .nSeparatorPic = 9260};

// When another tab is selected, the sheet gets WM_TABSHEET_SELECT. After a click the parent then gets
// WM_CTRL_SELCHANGE.
class CZoltTab : public CTabRow {
  DECLARE_DYNCREATE(CZoltTab)

 public:
  CZoltTab() { m_strClassName = L"zoltTabWnd"; }

  void InitTabInfo(const tagTabInfo& info);
  tagTabInfo* GetTabInfo() { return &info_; }
  void SetTabSheet(CWnd* sheet) { sheet_ = sheet; }
  void SetTextShadow(int on) { textShadow_ = on != 0; }

  // The tab is wide enough for `count` tabs to fill the strip. Returns its index.
  int AddTabItem(const CString& text, int count);
  // Each tab is as wide as its text needs. The font is smaller if the strip is too short.
  void AddTabItems(const std::vector<CString>& texts);
  void ClearTabItem();

  void SetCurSel(int index);
  int GetCurSel() const { return selected_; }

 protected:
  void OnPicked(int index) override;
  CaptionColours GetCaptionColours(State state) const override;

 private:
  void AddTab(const CString& text, int width);
  int GetEndWidth() const;

  tagTabInfo info_;
  CWnd* sheet_ = nullptr;
  bool textShadow_ = false;
};

// Derived classes may create the windows of their pages in CreatePages.
class CVQTabSheet : public CZoltWnd {
 public:
  CVQTabSheet() { m_strClassName = L"zoltTabSheetWnd"; }

  void SetButtonTab(CZoltTab* tabs) { tabs_ = tabs; }
  int AddPage(const CString& name, CDialog* page, UINT number);  // 0 if there are 16 already; the caller owns the page
  void ResetPageNumber();                                        // removes all pages

  // Names are compared ignoring case.
  CString GetCurrentSelDlg() const;  // empty if there is no strip or page
  CDialog* GetCurrentSelDlgWnd() const;
  void SetCurrentSelDlg(const CString& name);       // selects its tab in the strip
  int GetIndexOfCurDlg(const CString& name) const;  // 0 if there is no such page

  virtual void SwitchDlg(int index);
  virtual void CreatePages() {}
  virtual void SetRect();

 protected:
  struct Page {
    CString name;
    CDialog* dialog;
    UINT number;  // for derived classes
  };
  std::vector<Page> pages_;

  afx_msg LRESULT OnSelectedChanged(WPARAM index, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  int Find(const CString& name) const;  // -1: none
  const Page* GetSelected() const;

  CZoltTab* tabs_ = nullptr;
  int current_ = 0;
};

}  // namespace controls
