// A rectangle that a person moves and resizes with the mouse, by its handles or by its bare edges.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

class CMyTracker {
 public:
  enum StyleFlags : UINT {
    solidLine = 0x01,  // handles stand round the rectangle grown by 1
    dottedLine = 0x02,
    hatchedBorder = 0x04,  // a thick frame while dragging; everything between the handles is the middle
    resizeInside = 0x08,   // handles, smaller in a small rectangle
    resizeOutside = 0x10,
    hatchInside = 0x20,
    handlesOnBorder = 0x40  // with resizeOutside: half in, half out
  };
  enum Hit : int {
    hitNothing = -1,
    hitTopLeft,
    hitTopRight,
    hitBottomRight,
    hitBottomLeft,
    hitTop,
    hitRight,
    hitBottom,
    hitLeft,
    hitMiddle
  };

  UINT m_nStyle = 0;
  CRect m_rect;             // in the window's client area; may be inside out
  CSize m_sizeMin{20, 20};  // resizing stops there
  int m_nHandleSize = 10;
  COLORREF m_clrRect = RGB(0, 128, 255);  // of the handles
  BOOL m_bAllowInvert = FALSE;            // whether a drag may turn the rectangle inside out
  CRect m_rectLast;                       // the drag frame that was drawn last, and how thick
  CSize m_sizeLast;
  BOOL m_bErase = FALSE, m_bFinalErase = FALSE;  // what DrawTrackerRect is called for

  CMyTracker() = default;
  CMyTracker(const RECT* rect, UINT style) : m_nStyle(style), m_rect(*rect) {}
  CMyTracker(const CMyTracker&) = default;
  CMyTracker& operator=(const CMyTracker&) = default;

  void SetRect(CRect rect) { m_rect = rect; }
  void SetRectColor(COLORREF colour) { m_clrRect = colour; }
  void GetTrueRect(RECT* rect) const;  // never inside out

  void Draw(CDC* dc) const;
  void GetHandleRect(int hit, CRect* rect) const;
  int NormalizeHit(int hit) const;  // the handle that lies there once the rectangle is no longer inside out

  int HitTest(CPoint point) const;
  int HitTestHandles(CPoint point) const;
  BOOL SetCursor(CWnd* window, UINT hitTest) const;  // for WM_SETCURSOR
  // Numbers of cursors, from now on for all trackers of the program.
  static void SetResizeCursor(UINT vertical, UINT horizontal, UINT falling, UINT rising, UINT move);

  // Follows the mouse until the button comes up; Esc or the right button put everything back. TRUE when the rectangle
  // has changed. FALSE at once while some window has the mouse. The window's own handler of the button-up runs before
  // the end. The frame is drawn on `clipTo`, if given.
  BOOL Track(CWnd* window, CPoint point, BOOL allowInvert = FALSE, CWnd* clipTo = nullptr);
  BOOL TrackRubberBand(CWnd* window, CPoint point, BOOL allowInvert = TRUE);
  BOOL TrackHandle(int hit, CWnd* window, CPoint point, CWnd* clipTo);

  // The same for the edges of a window: bands along them, and squares in the corners.
  int HitTestForNoHandle(CPoint point) const;
  int HitTestHandlesForNoHandle(CPoint point) const;
  BOOL SetCursorForNoHandle(CWnd* window, UINT hitTest) const;
  BOOL TrackForNoHandle(CWnd* window, CPoint point, BOOL allowInvert = FALSE, CWnd* clipTo = nullptr);

  virtual void DrawTrackerRect(const RECT* rect, CWnd* clipTo, CDC* dc, CWnd* window);
  virtual void AdjustRect(int hit, RECT* rect);  // keeps the least size
  virtual void OnChangedRect(const CRect& old) {}
  virtual UINT GetHandleMask() const;  // bit i: handle i is there
  virtual ~CMyTracker() = default;
  virtual int GetHandleSize(const RECT* rect = nullptr) const;

 private:
  void GetModifyPointers(int hit, int** x, int** y, int* startX = nullptr, int* startY = nullptr);
  bool HasHandles() const { return m_nStyle & (resizeInside | resizeOutside); }
};

}  // namespace controls
