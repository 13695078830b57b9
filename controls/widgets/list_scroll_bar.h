// The scroll bar beside a list box. It asks the list where it stands whenever it draws, and moves it with WM_VSCROLL.
#pragma once

#include "controls/widgets/skin_scroll_bar.h"
#include "platform/classes/controls.h"

namespace controls {

class CMyVertScrollBarInDllForListBox : public CSkinScrollBar {
 public:
  static constexpr int kWidth = 11;

  explicit CMyVertScrollBarInDllForListBox(CListBox& list);
  bool isNeeded() const;  // there are more rows than room

 protected:
  void Refresh() override;
  void Notify(UINT code) override;

  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg BOOL OnMouseWheel(UINT flags, short delta, CPoint screen);
  DECLARE_MESSAGE_MAP()

 private:
  int RowsInPage() const;

  CListBox& list_;
};

}  // namespace controls
