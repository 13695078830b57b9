// The base of rows of tabs, drawn from pictures of the skin. Derived classes place the tabs, and handle clicks on them.
#pragma once

#include <array>
#include <vector>

#include "controls/base/hover.h"
#include "controls/base/zolt_wnd.h"

namespace controls {

using TabPictures = std::array<UINT, 3>;  // of a tab: normal, under the mouse, selected

struct TabRowLook {
  TabPictures leftEnd, rightEnd;  // before the first and after the last tab, in the state of that tab
  UINT background, line;          // repeated behind all tabs; between two tabs
  int fontHeight = 22;
  int captionShift = 0;  // down from the middle of the tab
};

class CTabRow : public CZoltWnd {
 public:
  int HitTest(CPoint point) const;  // −1: no tab

 protected:
  enum State { kRest, kHover, kSelected };
  struct Tab {
    CString caption;
    CRect place;
    TabPictures pictures;  // stretched to `place`
  };
  struct CaptionColours {
    COLORREF text, shadow = CLR_INVALID;  // drawn 1 pixel lower
  };

  std::vector<Tab> tabs_;
  TabRowLook look_{};
  int selected_ = 0;

  void Select(int index);                                       // repaints the former and the new tab
  virtual void OnPicked(int index) = 0;                         // called for a click on a tab that is not selected
  virtual CaptionColours GetCaptionColours(State state) const;  // by default the skin's text colour, without a shadow
  virtual void PaintBackground(CDC* dc) const;

  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  State GetState(const Tab& tab) const;
  void Repaint(int index);
  void SetHovered(int index);

  int hovered_ = -1, pressed_ = -1;
  HoverTracker tracker_;
};

}  // namespace controls
