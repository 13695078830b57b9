// A page of pages: a strip of tabs, and below it the page of the selected one.
#pragma once

#include "controls/widgets/tab_sheet.h"
#include "model/morvane/pages/dialogs/anchor_dialog.h"

namespace morvane {

// Makes its pages from this module's templates: the number of a page is that of its template. All are as large as this
// view.
class CSubTabView : public controls::CVQTabSheet {
 public:
  void CreatePages() override;

 protected:
  afx_msg void OnSize(UINT type, int cx, int cy);
  DECLARE_MESSAGE_MAP()
};

class CCategoryDialogBase : public CAnchorDialog {
  DECLARE_DYNAMIC(CCategoryDialogBase)

 public:
  enum : int { kSheetId = 9100, kTabsId = 9200, kTabsHeight = 37 };

  virtual void NotifyCurrentScreen(int index) {}  // another tab was selected

 protected:
  COLORREF GetBackgroundColor() const override;

  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg LRESULT OnSelectedChanged(WPARAM index, LPARAM);
  DECLARE_MESSAGE_MAP()

  CSubTabView m_sheet;
  controls::CZoltTab m_tabs;
};

}  // namespace morvane
