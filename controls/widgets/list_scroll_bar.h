// The scroll bar beside a list box. It reads the list's position for each drawing, and scrolls the list with
// WM_VSCROLL.
#pragma once

#include "controls/widgets/skin_scroll_bar.h"
#include "platform/classes/controls.h"

namespace controls {

class CMyVertScrollBarInDllForListBox : public CSkinScrollBar {
 public:
  static constexpr int kWidth = 11;

  explicit CMyVertScrollBarInDllForListBox(CListBox& list);
  bool isNeeded() const;  // the list has more rows than fit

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
