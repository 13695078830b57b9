// The strip of tabs above the editor's pages. One is always selected.
#pragma once

#include <vector>

#include "controls/base/gdi_helper.h"
#include "controls/base/hover.h"
#include "controls/base/zolt_wnd.h"

namespace morvane {

// Pictures of the skin, each for a tab at rest, under the mouse and selected.
struct TabLook {
  UINT tab[3], leftEnd[3], rightEnd[3];
  UINT ground, line;  // behind the tabs; between two of them
  COLORREF text, textSelected;
  int fontHeight;
};

class CTabBarWnd : public controls::CZoltWnd {
 public:
  CTabBarWnd() { m_strClassName = L"TabBarWnd"; }

  // `width` is the room for the strip; few tabs take less. Selects the first one.
  void SetItems(std::vector<CString> captions, const TabLook& look, int width);
  void SetWidth(int width);  // of the room, later on. Tabs that share the strip go on sharing it.
  CSize GetSize() const;
  int GetSelected() const { return selected_; }
  int HitTest(CPoint point) const;  // -1 between and beside the tabs

 protected:
  // The user's choice is posted to the parent as WM_CTRL_SELCHANGE.
  afx_msg void OnLButtonDown(UINT flags, CPoint point);
  afx_msg void OnLButtonUp(UINT flags, CPoint point);
  afx_msg void OnMouseMove(UINT flags, CPoint point);
  afx_msg void OnMouseLeave();
  afx_msg void OnPaint();
  DECLARE_MESSAGE_MAP()

 private:
  enum State { kRest, kHover, kSelected };
  State GetState(int index) const;
  CRect GetTab(int index) const;
  void Repaint(int index);
  void SetHovered(int index);

  std::vector<CString> captions_;
  TabLook look_{};
  int width_ = 0;
  bool shared_ = false;  // the tabs fill the room, instead of having the width of their picture
  int selected_ = -1, hovered_ = -1, pressed_ = -1;
  controls::HoverTracker tracker_;
};

}  // namespace morvane
