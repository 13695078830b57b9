// A page that scrolls when its child windows do not fit. It moves the children themselves.
#pragma once

#include "controls/widgets/simple_scroll_bar.h"

namespace controls {

// Sizing the page measures its children again: do so after adding some. The child with id 1 is the scroll bar.
class CZoltScrollWnd : public CZoltWnd {
  DECLARE_DYNAMIC(CZoltScrollWnd)

 public:
  CSimpleVerScrollBar& GetVertScrollCtrl() { return bar_; }
  CRect GetClientRc() const;  // the room for children, beside the bar

  BOOL PreTranslateMessage(MSG* message) override;  // the wheel goes to the bar

 protected:
  int GetOffset() const { return -position_; }  // how far the children were moved
  void clear() { position_ = 0; }               // they stand in their first places again
  void ScrollControls(int dx, int dy);

  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg void OnDestroy();
  afx_msg LRESULT OnVerScroll(WPARAM code, LPARAM);
  DECLARE_MESSAGE_MAP()

 private:
  int MeasureContent() const;
  void ScrollTo(int position);

  CSimpleVerScrollBar bar_;
  int position_ = 0;
  bool shown_ = false;
};

}  // namespace controls
