// The list of the module manager: common components above, models below. A click on a heading folds its rows.
#pragma once

#include <memory>

#include "controls/widgets/scroll_wnd.h"
#include "launcher/base/resource.h"
#include "launcher/catalogue/module_records.h"
#include "launcher/manager/module_row.h"

namespace tavrix {

// A heading and its rows; all are children of `page`.
class CModuleInfoListWnd : public controls::CZoltWnd {
 public:
  explicit CModuleInfoListWnd(UINT heading) : heading_(heading) {}

  bool SetModels(const std::vector<CModelInfor>& records, CWnd* page, UINT id);  // true when the rows were made anew
  int PlaceBelow(int top, int width);                                            // returns the lower end
  void ShowRowsWithin(const CRect& area);
  const std::vector<std::unique_ptr<CModuleInfoWnd>>& GetRows() const { return rows_; }

 protected:
  afx_msg void OnPaint();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  DECLARE_MESSAGE_MAP()

 private:
  const UINT heading_;
  std::vector<std::unique_ptr<CModuleInfoWnd>> rows_;
  bool isCollapsed_ = false;
};

class CModuleInfoListContainerWnd : public controls::CZoltScrollWnd {
 public:
  void ShowModels(const ModuleRecords::View& view);
  CModuleInfoWnd* FindRow(HWND window) const;           // null when the row no longer exists
  CModuleInfoWnd* FindRow(const CString& model) const;  // the first that offers an upgrade; null when there is none
  void ReloadPictures();

 protected:
  BOOL PreCreateWindow(CREATESTRUCT& create) override;
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg BOOL OnEraseBkgnd(CDC* dc);
  afx_msg LRESULT OnRelayoutList(WPARAM, LPARAM);
  afx_msg LRESULT OnVerScroll(WPARAM code, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  template <class Work>
  void ForEachRow(Work work) const;
  void ShowRowsInView();

  CModuleInfoListWnd common_{kCommonComponents}, models_{kModelComponents};
};

// The headings of the columns, above the list.
void DrawModuleListTitle(CDC* dc, CPoint corner);

}  // namespace tavrix
