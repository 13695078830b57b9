// The base of a horizontal strip of small pictures: has the background and a scroll bar. The derived class draws the
// pictures.
#pragma once

#include "controls/widgets/arrow_scroll_bars.h"

namespace controls {

// The derived class sets the range of the scroll bar, and handles its WM_HSCROLLBAR_NOTIFY.
class CThumbWnd : public CZoltWnd {
  DECLARE_DYNAMIC(CThumbWnd)

 public:
  CThumbWnd() { m_strClassName = L"zoltVQTThumbClass"; }

  void SetRedrawFlag(bool redraw) { m_bRedraw = redraw; }
  void SetNeedDrawAllScreenFlag(bool all) { m_bDrawAllScreen = all; }
  bool GetRedrawFlag() const { return m_bDrawAllScreen; }  // returns m_bDrawAllScreen on purpose: others rely on it
  void GetThumbRect(RECT* thumbs) const { *thumbs = m_rcThumb; }

 protected:
  virtual void DrawThumbs(HDC window, HDC buffer, const RECT* thumbs) = 0;  // draw into `buffer`
  virtual void OnScrollPosChanged(int, int position) = 0;                   // only the derived class calls it

  // For the derived class: what it has to redraw. It resets these flags itself.
  bool m_bRedraw = true, m_bDrawAllScreen = false;
  CHorzScrollBarInDll m_wndHScroll;

  afx_msg int OnCreate(CREATESTRUCT* create);
  afx_msg void OnSize(UINT type, int cx, int cy);
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  CRect m_rcThumb;
  int width_ = -1;
};

}  // namespace controls
