// The base of the nine-patch editor's panes: shows a part of a large drawing on a checkerboard, with two scroll bars.
#pragma once

#include "controls/ninepatch/scroll_bars.h"
#include "platform/classes/controls.h"

namespace controls {

class CScrollPane : public CStatic {
 public:
  void CreateScrollBar();  // call after the window was created

 protected:
  // Derived classes draw the content here. An empty size means no content.
  virtual CSize GetContentSize() const = 0;
  virtual void DrawContent(CDC* dc) const = 0;  // clipped to the drawing area

  CRect GetEnableEditRect() const;  // the drawing area: the window without the bars
  CSize GetScroll() const { return {horizontal_.GetScrollPos(), vertical_.GetScrollPos()}; }
  void InitialScrollBar();  // call for new content: scrolls to its beginning
  void InvalidateDrawRect() { InvalidateRect(GetEnableEditRect()); }

  afx_msg void OnPaint();
  afx_msg BOOL OnEraseBkgnd(CDC*) { return TRUE; }
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg BOOL OnMouseWheel(UINT flags, short delta, CPoint screen);
  afx_msg LRESULT OnScrolled(WPARAM, LPARAM) { return InvalidateDrawRect(), 0; }
  DECLARE_MESSAGE_MAP()

 private:
  void MoveScrollBar();

  CNewHorzScrollBar horizontal_;
  CNewVertScrollBar vertical_;
};

}  // namespace controls
