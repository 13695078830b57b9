// The base of the scroll bars, drawn from pictures of the skin. A bar notifies its parent, which scrolls the content.
#pragma once

#include "controls/base/hover.h"
#include "controls/base/zolt_wnd.h"
#include "controls/widgets/scroll_info.h"

namespace controls {

// The look of one kind of bar. `…Across`: distance from the left edge of a vertical bar, from the top of a horizontal
// one.
struct ScrollBarLook {
  bool vertical;
  UINT notice;                       // message to the parent; 0: none, and the bar never takes the focus
  int wheelUnits;                    // wheel units for each pixel
  UINT firstArrow[3], lastArrow[3];  // normal, under the mouse, pressed
  UINT groove;
  UINT head[2], body[2], tail[2];  // pieces of the thumb, normal and highlighted; head and tail lie outside the body
  int grooveAcross, thumbAcross;
  int bodyFrom, bodyTo;  // pixels that are added to the start and to the end of the body
  bool glows;            // the thumb is highlighted also under the mouse, not only while it is dragged
};

// The parent gets `notice` with a code of WM_VSCROLL in wParam: SB_LINEUP to SB_PAGEDOWN after a click,
// SB_THUMBPOSITION after a drag or a turn of the wheel. It is sent; after a turn of the wheel it is posted.
class CSkinScrollBar : public CZoltWnd {
 public:
  void SetScrollInfo(const ZScrollInfo* info, bool redraw);  // a vertical bar without a window ignores it
  void GetScrollInfo(ZScrollInfo* info) const { *info = info_; }

 protected:
  explicit CSkinScrollBar(const ScrollBarLook& look) : look_(look) {}

  // kFirstArrow to kBehind have the values of SB_LINEUP to SB_PAGEDOWN.
  enum Part { kNone = -1, kFirstArrow, kLastArrow, kBefore, kBehind, kThumb };
  void MoveAndNotify(Part part);  // as after a click on this part
  bool IsPressed() const { return pressed_ != kNone; }
  bool IsDragged() const { return pressed_ == kThumb; }
  bool IsHovered() const { return hovered_ != kNone; }

  // For bars whose state is kept elsewhere: updates info_ before painting, pressing and hovering.
  virtual void Refresh() {}
  virtual bool Move(Part part);    // moves the position by a line or a page; false at the end
  virtual void Notify(UINT code);  // notifies the parent

  // All coordinates are those of a horizontal bar: for a vertical one, x and y are swapped.
  CRect SwapAxesIfVertical(const CRect& rect) const;  // converts in both directions
  CSize GetSize() const;
  virtual CRect GetThumb() const;                 // its body; empty if the whole content is visible
  virtual CRect GetArrowArea(CSize arrow) const;  // the clickable part of the first arrow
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
