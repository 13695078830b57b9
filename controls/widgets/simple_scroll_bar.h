// A thin upright scroll bar without arrows. Only the bar moves; its parent hears of it and moves the content.
#pragma once

#include "controls/base/hover.h"
#include "controls/base/zolt_wnd.h"
#include "controls/widgets/scroll_info.h"

namespace controls {

// WM_VSCROLLBAR_NOTIFY, with in wParam: 2 a page up, 3 a page down, 4 the wheel, or a drag that has ended.
class CSimpleVerScrollBar : public CZoltWnd {
  DECLARE_DYNCREATE(CSimpleVerScrollBar)

 public:
  static constexpr int kWidth = 6;

  CSimpleVerScrollBar() { m_strClassName = L"SimpleScrollBar"; }
  void SetScrollInfo(const ZScrollInfo* info, bool redraw);  // only once it has a window
  void GetScrollInfo(ZScrollInfo* info) const { *info = info_; }

 protected:
  afx_msg void OnPaint();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnMouseHover(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();
  afx_msg BOOL OnMouseWheel(UINT flags, short delta, CPoint screen);
  afx_msg void OnCaptureChanged(CWnd* taker);
  afx_msg void OnDestroy();
  DECLARE_MESSAGE_MAP()

 private:
  enum class Part { kNone, kAbove, kBelow, kThumb };
  enum Notice : WPARAM { kPageUp = 2, kPageDown = 3, kMoved = 4 };

  CRect Client() const;
  CRect Thumb() const;
  Part PartAt(CPoint point) const;

  ZScrollInfo info_;
  HoverTracker tracker_;
  Part pressed_ = Part::kNone;
  int grabbedAt_ = 0, grabbedPosition_ = 0;  // where a drag began
};

}  // namespace controls
