// A group of the edit pane, called module: a title, and below it the cells of a few related items.
#pragma once

#include <memory>

#include "controls/widgets/scroll_wnd.h"
#include "model/morvane/shell/theme_edit_ctrl_wnd.h"

namespace morvane {

// The title shows how many pictures must still be replaced.
class CEditModuleWndTitle : public controls::CZoltWnd {
 public:
  explicit CEditModuleWndTitle(const CEditModuleWndInfo& info) : m_title(info.name), m_necessary(info.necessary) {
    m_strClassName = L"EditModuleWndTitleWnd";
  }
  void SetCount(int pictures, bool onlyPictures);  // the number of all its pictures
  void UpdateCount(NecessaryChange change);

 protected:
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  CString GetRemark() const;

  const CString m_title;
  const bool m_necessary;
  int m_total = 0, m_replaced = 0;
  bool m_onlyPictures = false;
};

// The cells: two rows are visible, the others after scrolling.
class CThemeEditCtrlContainer : public controls::CZoltScrollWnd {
 public:
  explicit CThemeEditCtrlContainer(const CEditModuleWndInfo& info) : m_info(info) {
    m_strClassName = L"ThemeEditCtrlContainer";
  }
  int CountNecessaryImages() const;
  bool EndsWithPicture() const { return !m_cells.empty() && m_cells.back()->IsNecessaryImage(); }
  int GetWantedHeight() const { return m_wantedHeight; }

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnPaint();
  afx_msg void OnSize(UINT type, int cx, int cy);
  DECLARE_MESSAGE_MAP()

 private:
  void PlaceCells(int width);

  const CEditModuleWndInfo m_info;
  CThemeData m_data;
  CThemeItemOperator m_items{m_data};
  std::vector<std::unique_ptr<CThemeEditCtrlWnd>> m_cells;
  int m_wantedHeight = 0;
};

class CEditModuleWnd : public controls::CZoltWnd {
 public:
  explicit CEditModuleWnd(const CEditModuleWndInfo& info);
  int GetWantedHeight() const;

 protected:
  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg void OnPaint();
  afx_msg LRESULT OnNecessaryItemCount(WPARAM change, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  const bool m_necessary;
  CEditModuleWndTitle m_title;
  CThemeEditCtrlContainer m_container;
};

}  // namespace morvane
