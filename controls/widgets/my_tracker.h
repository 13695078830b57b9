// A rectangle that the user moves and resizes with the mouse, by its handles or its edges.
#pragma once

#include "platform/classes/wnd.h"

namespace controls {

class CMyTracker {
 public:
  enum StyleFlags : UINT {
    solidLine = 0x01,  // like dottedLine: the handles stand around the rectangle enlarged by 1 pixel
    dottedLine = 0x02,
    hatchedBorder = 0x04,  // a thick frame while dragging; every point near the rectangle but on no handle is hitMiddle
    resizeInside = 0x08,   // the handles are smaller in a small rectangle
    resizeOutside = 0x10,
    hatchInside = 0x20,
    handlesOnBorder = 0x40  // with resizeOutside: the handles are centred on the edge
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
  CRect m_rect;             // in the window's client area; right may be less than left, and bottom less than top
  CSize m_sizeMin{20, 20};  // the smallest size for resizing
  int m_nHandleSize = 10;
  COLORREF m_clrRect = RGB(0, 128, 255);  // of the handles
  BOOL m_bAllowInvert = FALSE;            // whether a drag may move an edge across the opposite one
  CRect m_rectLast;                       // the last drawn drag frame, and its thickness
  CSize m_sizeLast;
  // For DrawTrackerRect: whether it erases the frame, and for the last time.
  BOOL m_bErase = FALSE, m_bFinalErase = FALSE;

  CMyTracker() = default;
  CMyTracker(const RECT* rect, UINT style) : m_nStyle(style), m_rect(*rect) {}
  CMyTracker(const CMyTracker&) = default;
  CMyTracker& operator=(const CMyTracker&) = default;

  void SetRect(CRect rect) { m_rect = rect; }
  void SetRectColor(COLORREF colour) { m_clrRect = colour; }
  void GetTrueRect(RECT* rect) const;  // with left <= right and top <= bottom

  void Draw(CDC* dc) const;
  void GetHandleRect(int hit, CRect* rect) const;
  // The handle at the same corner or edge after the rectangle was normalised.
  int NormalizeHit(int hit) const;

  int HitTest(CPoint point) const;
  int HitTestHandles(CPoint point) const;
  BOOL SetCursor(CWnd* window, UINT hitTest) const;  // for WM_SETCURSOR
  // Sets the cursors of all trackers in the program, by their numbers.
  static void SetResizeCursor(UINT vertical, UINT horizontal, UINT falling, UINT rising, UINT move);

  // Follows the mouse until the button is released. Escape or the right button restores the rectangle. TRUE if the
  // rectangle has changed. Returns FALSE at once if a window has captured the mouse. The window handles the button-up
  // message before this returns. `clipTo`: the window to draw the frame on, by default `window`.
  BOOL Track(CWnd* window, CPoint point, BOOL allowInvert = FALSE, CWnd* clipTo = nullptr);
  BOOL TrackRubberBand(CWnd* window, CPoint point, BOOL allowInvert = TRUE);
  BOOL TrackHandle(int hit, CWnd* window, CPoint point, CWnd* clipTo);

  // The same for a rectangle without handles: its edges and corners can be dragged.
  int HitTestForNoHandle(CPoint point) const;
  int HitTestHandlesForNoHandle(CPoint point) const;
  BOOL SetCursorForNoHandle(CWnd* window, UINT hitTest) const;
  BOOL TrackForNoHandle(CWnd* window, CPoint point, BOOL allowInvert = FALSE, CWnd* clipTo = nullptr);

  virtual void DrawTrackerRect(const RECT* rect, CWnd* clipTo, CDC* dc, CWnd* window);
  virtual void AdjustRect(int hit, RECT* rect);  // keeps the smallest size
  virtual void OnChangedRect(const CRect& old) {}
  virtual UINT GetHandleMask() const;  // bit i: there is a handle i
  virtual ~CMyTracker() = default;
  virtual int GetHandleSize(const RECT* rect = nullptr) const;

 private:
  void GetModifyPointers(int hit, int** x, int** y, int* startX = nullptr, int* startY = nullptr);
  bool HasHandles() const { return m_nStyle & (resizeInside | resizeOutside); }
};

}  // namespace controls
