// The scroll bars of the nine-patch editor.
#pragma once

#include "controls/widgets/skin_scroll_bar.h"

namespace controls {

// The scroll position of a pane. The step by a line, in pixels: (length − page) · page / length.
struct ZVScrollInfo {
  int m_nMax = 100;         // length of the whole content
  int m_nPage = 200;        // length of the visible part
  int m_nPos = 0;           // where the visible part begins
  int m_nLinesInPage = 40;  // has no effect, but is compared by ==

  void SetScrollMax(int length) { m_nMax = length; }
  void SetScrollPage(int length) { m_nPage = length; }
  void SetScrollLineInPage(int lines) { m_nLinesInPage = lines; }

  // These keep the position within the content, and return whether it changed.
  bool LineUp() { return StepBack(LineHeight()); }
  bool LineDown() { return StepOn(LineHeight()); }
  bool PageUp() { return StepBack(m_nPage); }
  bool PageDown() { return StepOn(m_nPage); }
  int LineHeight() const { return m_nMax ? GetLimit() * m_nPage / m_nMax : 0; }
  int GetLimit() const { return m_nMax - m_nPage; }

  bool operator==(const ZVScrollInfo&) const = default;

 private:
  bool StepBack(int distance);
  bool StepOn(int distance);
};

// The base of the two bars. They are 17 pixels thick, and notify their parent with WM_NINEPATCH_HSCROLL and
// WM_NINEPATCH_VSCROLL.
class CNewScrollBar : public CSkinScrollBar {
 public:
  void SetScrollInfo(const ZVScrollInfo* info, bool redraw);
  void GetScrollInfo(ZVScrollInfo* info) const;
  int GetScrollPos() const { return info_.m_nPos; }
  int GetMaxPos() const { return info_.m_nMax; }
  int GetScrollLimit() const { return info_.m_nMax - info_.m_nPage; }
  void SetScrollPos(int position);

 protected:
  using CSkinScrollBar::CSkinScrollBar;
  bool Move(Part part) override;
};

class CNewHorzScrollBar : public CNewScrollBar {
  DECLARE_DYNCREATE(CNewHorzScrollBar)

 public:
  CNewHorzScrollBar();
  void LineLeft() { MoveAndNotify(kFirstArrow); }
  void LineRight() { MoveAndNotify(kLastArrow); }
};

class CNewVertScrollBar : public CNewScrollBar {
  DECLARE_DYNCREATE(CNewVertScrollBar)

 public:
  CNewVertScrollBar();
};

}  // namespace controls
