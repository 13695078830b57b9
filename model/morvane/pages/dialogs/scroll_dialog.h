// A dialog with a scroll bar if it is shorter than its content.
#pragma once

#include "controls/widgets/arrow_scroll_bars.h"
#include "model/morvane/pages/dialogs/anchor_dialog.h"

namespace morvane {

class CScrollDialog : public CAnchorDialog {
  DECLARE_DYNAMIC(CScrollDialog)

 public:
  enum : int { kScrollBarId = 1 };

  // The content ends with the lowest control that is there now, and is at least as high as the dialog.
  BOOL OnInitDialog() override;

 protected:
  afx_msg void OnSize(UINT type, int cx, int cy);  // scrolls back to the top
  afx_msg LRESULT OnScroll(WPARAM code, LPARAM);
  afx_msg BOOL OnMouseWheel(UINT flags, short delta, CPoint screen);
  afx_msg void OnSetFocus(CWnd* former);
  DECLARE_MESSAGE_MAP()

 private:
  std::vector<CWnd*> GetContent() const;  // all controls but the scroll bar
  void ScrollTo(int position);

  controls::CVertScrollBarInDll m_bar;
  int m_contentHeight = 0, m_position = 0;
};

}  // namespace morvane
