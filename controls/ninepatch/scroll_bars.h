// The scroll bars of the nine-patch editor.
#pragma once

#include "controls/widgets/skin_scroll_bar.h"

namespace controls {

// Where a pane is scrolled to. A line is long in the middle of a long content: (length − page) · page / length.
struct ZVScrollInfo {
  int m_nMax = 100;         // the whole content
  int m_nPage = 200;        // what is seen of it
  int m_nPos = 0;           // what was scrolled past
  int m_nLinesInPage = 40;  // counts only when two are compared

  void SetScrollMax(int length) { m_nMax = length; }
  void SetScrollPage(int length) { m_nPage = length; }
  void SetScrollLineInPage(int lines) { m_nLinesInPage = lines; }

  // Each stays within the content, and tells whether it moved anything.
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

// Both are 17 across, and tell with WM_NINEPATCH_HSCROLL and WM_NINEPATCH_VSCROLL.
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
