/*
 * Measures a list box in whole rows and gives the counts to the skinned scroll bar, so that range,
 * page and position share one unit. Movement goes the other way: the bar's position returns to the
 * list as a scroll message, and wheel turns over the bar are passed on to the list.
 */
#include "controls/widgets/list_scroll_bar.h"

#include <algorithm>

namespace controls {

BEGIN_MESSAGE_MAP(CMyVertScrollBarInDllForListBox, CSkinScrollBar)
  ON_WM_MOUSEMOVE()
  ON_WM_MOUSEWHEEL()
END_MESSAGE_MAP()

namespace {
constexpr ScrollBarLook kLook = {.vertical = true,
                                 .firstArrow = {7097, 7097, 7097},
                                 .lastArrow = {7098, 7098, 7098},
                                 .groove = 7099,
                                 .head = {7092, 7095},
                                 .body = {7091, 7094},
                                 .tail = {7093, 7096},
                                 .grooveAcross = -2,
                                 .thumbAcross = 2};
}  // namespace

CMyVertScrollBarInDllForListBox::CMyVertScrollBarInDllForListBox(CListBox& list) : CSkinScrollBar(kLook), list_(list) {}

int CMyVertScrollBarInDllForListBox::RowsInPage() const {
  CRect client;
  list_.GetClientRect(client);
  // Counts whole rows only: 110 pixels with rows of 20 give 5. GetItemHeight returns LB_ERR, −1,
  // on failure; the lower limit of 1 covers that, and keeps the divisor from being 0.
  return client.Height() / std::max(1, list_.GetItemHeight(0));
}

bool CMyVertScrollBarInDllForListBox::isNeeded() const {
  return list_.GetCount() > RowsInPage();
}

// All lengths are in rows.
void CMyVertScrollBarInDllForListBox::Refresh() {
  const int rows = RowsInPage();
  info_ = {list_.GetCount(), rows, list_.GetTopIndex(), 0, rows};
}

void CMyVertScrollBarInDllForListBox::Notify(UINT code) {
  // The list reads the position only for the thumb codes, such as SB_THUMBTRACK.
  list_.SendMessage(WM_VSCROLL, MAKEWPARAM(code, info_.m_nPos));
}

void CMyVertScrollBarInDllForListBox::OnMouseMove(UINT flags, CPoint point) {
  CSkinScrollBar::OnMouseMove(flags, point);
  if (IsDragged()) Notify(SB_THUMBTRACK);
}

BOOL CMyVertScrollBarInDllForListBox::OnMouseWheel(UINT flags, short delta, CPoint screen) {
  return static_cast<BOOL>(list_.SendMessage(WM_MOUSEWHEEL, MAKEWPARAM(flags, delta), MAKELPARAM(screen.x, screen.y)));
}

}  // namespace controls
