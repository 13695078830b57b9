// A page with a scroll bar that appears when its child windows do not fit. It scrolls by moving the children.
#pragma once

#include "controls/widgets/simple_scroll_bar.h"

namespace controls {

// The page measures its children only when it is resized: resize it after you have added some. The id 1 belongs to the
// scroll bar.
class CZoltScrollWnd : public CZoltWnd {
  DECLARE_DYNAMIC(CZoltScrollWnd)

 public:
  CSimpleVerScrollBar& GetVertScrollCtrl() { return bar_; }
  CRect GetClientRc() const;  // the area for children, without the bar

  BOOL PreTranslateMessage(MSG* message) override;  // sends the wheel to the bar

 protected:
  int GetOffset() const { return -position_; }  // how far the children were moved: 0 or negative
  void clear() { position_ = 0; }               // only resets the position; moves no child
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
