// A scroll bar drawn from pictures of the skin. Only the bar moves; its parent hears of it and moves the content.
#pragma once

#include "controls/base/hover.h"
#include "controls/base/zolt_wnd.h"
#include "controls/widgets/scroll_info.h"

namespace controls {

// What the kinds of bars differ in. Across counts from the left edge of an upright bar, from the upper one of a level
// bar.
struct ScrollBarLook {
  bool vertical;
  UINT notice;                       // message to the parent; without one the bar does not take the focus
  int wheelUnits;                    // of the wheel for each pixel
  UINT firstArrow[3], lastArrow[3];  // at rest, under the mouse, pressed
  UINT groove;
  UINT head[2], body[2], tail[2];  // of the thumb, at rest and lit; head and tail lie outside the body
  int grooveAcross, thumbAcross;
  int bodyFrom, bodyTo;  // the body begins and ends so much further on than its share of the groove
  bool glows;            // the thumb is lit under the mouse, too, not only while it is dragged
};

// wParam of the notice is a code of WM_VSCROLL: SB_LINEUP to SB_PAGEDOWN after a click, SB_THUMBPOSITION after a drag
// or a turn of the wheel. The notice is sent; that of the wheel is posted.
class CSkinScrollBar : public CZoltWnd {
 public:
  void SetScrollInfo(const ZScrollInfo* info, bool redraw);  // an upright bar takes it only once it has a window
  void GetScrollInfo(ZScrollInfo* info) const { *info = info_; }

 protected:
  explicit CSkinScrollBar(const ScrollBarLook& look) : look_(look) {}

  enum Part { kNone = -1, kFirstArrow, kLastArrow, kBefore, kBehind, kThumb };  // a click on the first four: SB_LINEUP…
  void MoveAndNotify(Part part);                                                // as a click there does
  bool IsPressed() const { return pressed_ != kNone; }
  bool IsDragged() const { return pressed_ == kThumb; }
  bool IsHovered() const { return hovered_ != kNone; }

  virtual void Refresh() {}        // comes before all else, for bars that read their state somewhere
  virtual bool Move(Part part);    // the first half of MoveAndNotify. False when there is no way to go
  virtual void Notify(UINT code);  // the second one

  // Places are those of a level bar. An upright one is the same, turned.
  CRect SwapAxesIfVertical(const CRect& rect) const;  // there or back
  CSize GetSize() const;
  virtual CRect GetThumb() const;                 // its body; empty when all of the content fits
  virtual CRect GetArrowArea(CSize arrow) const;  // the part of the first arrow that answers the mouse
  virtual void Paint(CDC* dc) const;

  afx_msg void OnPaint();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnLButtonDblClk(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();
  afx_msg BOOL OnMouseWheel(UINT flags, short delta, CPoint screen);
  afx_msg void OnCaptureChanged(CWnd* taker);
  afx_msg void OnDestroy();
  DECLARE_MESSAGE_MAP()

  ZScrollInfo info_;

 private:
  struct Span {
    int from, to;
  };
  CPoint SwapAxesIfVertical(CPoint point) const;
  CSize SizeOf(UINT picture) const;
  Span GetGroove() const;
  Part PartAt(CPoint point) const;
  void SetHovered(Part part);

  const ScrollBarLook& look_;
  HoverTracker tracker_;
  Part hovered_ = kNone, pressed_ = kNone;
  int grabbedAt_ = 0, grabbedPosition_ = 0;  // where a drag began
};

}  // namespace controls
