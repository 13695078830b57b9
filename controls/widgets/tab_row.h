// A row of tabs, drawn from pictures of the skin. Where they stand and what a choice means is up to the derived class.
#pragma once

#include <array>
#include <vector>

#include "controls/base/hover.h"
#include "controls/base/zolt_wnd.h"

namespace controls {

using TabPictures = std::array<UINT, 3>;  // of a tab at rest, under the mouse and selected

struct TabRowLook {
  TabPictures leftEnd, rightEnd;  // before the first tab and behind the last one, in the state of that tab
  UINT background, line;          // behind all, as tiles; between two tabs
  int fontHeight = 22;
  int captionShift = 0;  // downwards from the middle of the tab
};

class CTabRow : public CZoltWnd {
 public:
  int HitTest(CPoint point) const;  // -1 between and beside the tabs

 protected:
  enum State { kRest, kHover, kSelected };
  struct Tab {
    CString caption;
    CRect place;
    TabPictures pictures;  // stretched over its place
  };
  struct CaptionColours {
    COLORREF text, shadow = CLR_INVALID;  // 1 lower
  };

  std::vector<Tab> tabs_;
  TabRowLook look_{};
  int selected_ = 0;

  void Select(int index);                                       // repaints what changes
  virtual void OnPicked(int index) = 0;                         // the user has clicked a tab that is not selected
  virtual CaptionColours GetCaptionColours(State state) const;  // text colour of the skin's look, without a shadow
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
