// A list in the colours of the skin.
#pragma once

#include "controls/widgets/list_scroll_bar.h"

namespace controls {

// Has a frame, and a scroll bar at its right while there are more rows than fit. Both move with the list. Needs
// LBS_OWNERDRAWFIXED and LBS_HASSTRINGS.
class CMyListBox : public CListBox {
 public:
  void DrawItem(DRAWITEMSTRUCT* item) override;
  void MeasureItem(MEASUREITEMSTRUCT* item) override;

 protected:
  void PreSubclassWindow() override;

  afx_msg void OnPaint();
  afx_msg void OnMove(int x, int y);
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg void OnShowWindow(BOOL show, UINT why);
  afx_msg void OnDestroy();
  afx_msg HBRUSH CtlColor(CDC* dc, UINT kind);
  DECLARE_MESSAGE_MAP()

 private:
  // Lies behind the list, and is the parent of the scroll bar.
  class Frame : public CWnd {
    afx_msg void OnPaint();
    afx_msg LRESULT OnNcHitTest(CPoint) { return HTTRANSPARENT; }
    DECLARE_MESSAGE_MAP()
  };
  void PlaceFrame(bool visible);

  Frame frame_;
  CMyVertScrollBarInDllForListBox bar_{*this};
  CBrush background_;
};

}  // namespace controls
