// Tabs above a framed area. The pages are its child windows, and all fill this area.
#pragma once

#include "controls/widgets/tab_row.h"

namespace controls {

class CFlatTabCtrl : public CTabRow {
  DECLARE_DYNCREATE(CFlatTabCtrl)

 public:
  CFlatTabCtrl();

  // `normal` to `selected`: pictures of the skin, 0: none. The tab is wide enough for `count` tabs to fill the row.
  // Returns its index.
  int AddTabItem(UINT normal, UINT hover, UINT selected, const CString& text, int count);
  void SetCurSel(int index);
  int GetCurSel() const { return selected_; }
  void GetClientRect2(RECT* page) const;

 protected:
  virtual void OnSelectedChanged(int former, int index) {}  // derived classes show the page here

  void OnPicked(int index) override { SetCurSel(index); }
  void PaintBackground(CDC* dc) const override;
  afx_msg void OnSize(UINT type, int cx, int cy);
  DECLARE_MESSAGE_MAP()

 private:
  int tabHeight_ = 50;  // the height of the last tab's picture
};

}  // namespace controls
