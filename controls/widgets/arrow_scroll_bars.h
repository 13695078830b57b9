// Scroll bars with arrows, for pages and strips.
#pragma once

#include "controls/widgets/skin_scroll_bar.h"

namespace controls {

// Vertical, 22 pixels wide. Notifies its parent with WM_VSCROLLBAR_NOTIFY.
class CVertScrollBarInDll : public CSkinScrollBar {
  DECLARE_DYNCREATE(CVertScrollBarInDll)

 public:
  CVertScrollBarInDll();
  void SetScrollSpe(bool hides) { hides_ = hides; }  // true: hides the parent, a pop-up, when the bar loses the focus

 protected:
  CRect GetArrowArea(CSize arrow) const override;
  afx_msg void OnKillFocus(CWnd* next);
  DECLARE_MESSAGE_MAP()

 private:
  bool hides_ = false;
};

// Vertical, 14 pixels wide. Notifies its parent with WM_OSTREL_VSCROLLBAR_NOTIFY.
class CVertScrollBarForOstrel : public CSkinScrollBar {
  DECLARE_DYNCREATE(CVertScrollBarForOstrel)

 public:
  CVertScrollBarForOstrel();
};

// Horizontal, 26 pixels high. Notifies its parent with WM_HSCROLLBAR_NOTIFY; while the thumb is held, every 100
// milliseconds with SB_THUMBTRACK.
class CHorzScrollBarInDll : public CSkinScrollBar {
  DECLARE_DYNCREATE(CHorzScrollBarInDll)

 public:
  CHorzScrollBarInDll();
  void LineLeft() { MoveAndNotify(kFirstArrow); }
  void LineRight() { MoveAndNotify(kLastArrow); }

 protected:
  CRect GetArrowArea(CSize arrow) const override;
  void Paint(CDC* dc) const override;
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnTimer(UINT_PTR id);
  DECLARE_MESSAGE_MAP()
};

}  // namespace controls
