/*
 * Supplies the horizontal and vertical scroll bars of the editor panes. Both share the behaviour
 * of CNewScrollBar and differ in the look that their constructors pass on. ZVScrollInfo does the
 * arithmetic of steps on a copy of the state, which CNewScrollBar then stores in the base class.
 */
#include "controls/ninepatch/scroll_bars.h"

#include <algorithm>

#include "controls/base/messages.h"

namespace controls {

// Creating these classes through their runtime class calls the constructors without arguments, so
// those have to remain.
IMPLEMENT_DYNCREATE(CNewHorzScrollBar, CZoltWnd)
IMPLEMENT_DYNCREATE(CNewVertScrollBar, CZoltWnd)

namespace {
constexpr ScrollBarLook kHorizontal = {.notice = WM_NINEPATCH_HSCROLL,
                                       .wheelUnits = 1,
                                       .firstArrow = {8026, 8027, 8028},
                                       .lastArrow = {8029, 8030, 8031},
                                       .groove = 8036,
                                       .head = {8032, 8033},
                                       .body = {8037, 8038},
                                       .tail = {8034, 8035},
                                       .bodyFrom = 6,
                                       .bodyTo = -4,
                                       .glows = true};
constexpr ScrollBarLook kVertical = {.vertical = true,
                                     .notice = WM_NINEPATCH_VSCROLL,
                                     .wheelUnits = 20,
                                     .firstArrow = {8049, 8050, 8051},
                                     .lastArrow = {8039, 8040, 8041},
                                     .groove = 8046,
                                     .head = {8042, 8043},
                                     .body = {8047, 8048},
                                     .tail = {8044, 8045},
                                     .bodyFrom = 6,
                                     .bodyTo = -4,
                                     .glows = true};
}  // namespace

// Returns false if the position is already at the start. A step of 10 from 3 ends at 0 and still
// counts as moved.
bool ZVScrollInfo::StepBack(int distance) {
  if (m_nPos <= 0) return false;
  m_nPos = std::max(0, m_nPos - distance);
  return true;
}

// The same towards the end, where GetLimit is the last position allowed. A position at or past it
// is left unchanged.
bool ZVScrollInfo::StepOn(int distance) {
  if (m_nPos >= GetLimit()) return false;
  m_nPos = std::min(GetLimit(), m_nPos + distance);
  return true;
}

// The base class takes its own type, so the four values are copied over one by one. `info` must
// not be null.
void CNewScrollBar::SetScrollInfo(const ZVScrollInfo* info, bool redraw) {
  ZScrollInfo same;
  same.m_nMax = info->m_nMax, same.m_nPage = info->m_nPage;
  same.m_nPos = info->m_nPos, same.m_nLinesInPage = info->m_nLinesInPage;
  CSkinScrollBar::SetScrollInfo(&same, redraw);
}

void CNewScrollBar::GetScrollInfo(ZVScrollInfo* info) const {
  *info = {info_.m_nMax, info_.m_nPage, info_.m_nPos, info_.m_nLinesInPage};
}

// Reads the whole state first, so that range and page size stay the same when the position is set.
void CNewScrollBar::SetScrollPos(int position) {
  ZVScrollInfo info;
  GetScrollInfo(&info);
  info.m_nPos = position;
  SetScrollInfo(&info, true);
}

// The part that was hit chooses the step: the arrows move by a line, the groove before or behind
// the thumb by a page. Other parts do not move anything.
bool CNewScrollBar::Move(Part part) {
  ZVScrollInfo info;
  GetScrollInfo(&info);
  const bool moved = part == kFirstArrow  ? info.LineUp()
                     : part == kLastArrow ? info.LineDown()
                     : part == kBefore    ? info.PageUp()
                     : part == kBehind    ? info.PageDown()
                                          : false;
  // Stores the position directly, without the redraw that SetScrollPos asks for. The result tells
  // the caller whether anything changed.
  info_.m_nPos = info.m_nPos;
  return moved;
}

CNewHorzScrollBar::CNewHorzScrollBar() : CNewScrollBar(kHorizontal) {
  m_strClassName = L"zoltVQTHScrollClass";
}

CNewVertScrollBar::CNewVertScrollBar() : CNewScrollBar(kVertical) {
  m_strClassName = L"ZoltVerScroll";
}

}  // namespace controls
