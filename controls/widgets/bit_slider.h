// A horizontal slider of two pictures: the track, and the thumb on it.
#pragma once

#include "controls/base/gdi_helper.h"
#include "controls/base/zolt_wnd.h"

namespace controls {

// Posts WM_BITSLIDER_CHANGED to its parent, with its id in wParam, when the user has moved the thumb: after a click on
// the track, a drag, an arrow key or a turn of the wheel.
class CBitSlider : public CZoltWnd {
 public:
  // Stands in the upper left corner of `rect`, and is as large as its pictures. `track`, `thumb`: numbers of the skin's
  // pictures.
  virtual BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT track, UINT thumb, UINT id);

  void SetRange(int minimum, int maximum, BOOL redraw);  // also sets the position to the middle
  void SetPos(int position);                             // may lie outside the range; then the thumb stands at the end
  int GetPos() const { return position_; }
  void SetBkColor(COLORREF colour);  // without it the parent shows through

 protected:
  afx_msg void OnPaint();
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnLButtonDblClk(UINT flags, CPoint point) { OnLButtonDown(flags, point); }
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnCaptureChanged(CWnd* taker);
  afx_msg BOOL OnMouseWheel(UINT flags, short delta, CPoint screen);
  afx_msg void OnKeyDown(UINT key, UINT repeat, UINT flags);
  afx_msg UINT OnGetDlgCode() { return DLGC_WANTARROWS; }
  afx_msg BOOL OnSetCursor(CWnd* under, UINT hit, UINT message);
  DECLARE_MESSAGE_MAP()

 private:
  int GetThumbTravel() const;  // in pixels
  CRect Thumb() const;
  void DragTo(int x);
  void StepBy(int distance);
  void NotifyParent();

  PictureId track_, thumb_;
  int minimum_ = 0, maximum_ = 100, position_ = 50;
  bool isDragged_ = false;
  CBrush background_;
};

}  // namespace controls
