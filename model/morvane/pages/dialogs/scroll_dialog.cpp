/*
 * Scrolls a dialog by moving its child windows. m_position tells how far they have been moved up,
 * and ScrollTo shifts them by the difference to the new position. OnInitDialog measures the
 * content height, from which OnSize sets the range of the bar; the bar then reports its position
 * through OnScroll. The bar is a child as well, so GetContent leaves it out.
 */
#include "model/morvane/pages/dialogs/scroll_dialog.h"

#include <algorithm>
#include <utility>

#include "controls/base/messages.h"

namespace morvane {

IMPLEMENT_DYNAMIC(CScrollDialog, CAnchorDialog)

BEGIN_MESSAGE_MAP(CScrollDialog, CAnchorDialog)
  ON_WM_SIZE()
  ON_MESSAGE(WM_VSCROLLBAR_NOTIFY, &CScrollDialog::OnScroll)
  ON_WM_MOUSEWHEEL()
  ON_WM_SETFOCUS()
END_MESSAGE_MAP()

BOOL CScrollDialog::OnInitDialog() {
  constexpr int kBarWidth = 22;
  // While the height is 0, OnSize does not touch the bar.
  m_contentHeight = m_position = 0;
  CRect client;
  GetClientRect(client);
  m_bar.Create(WS_CHILD, CRect(client.right - kBarWidth, client.top, client.right, client.bottom), this, kScrollBarId);
  // The bar must exist and have its anchor before the base class measures the distances.
  AddAnchor(kScrollBarId, kTop | kRight | kBottom);
  CAnchorDialog::OnInitDialog();

  int height = client.Height();
  for (const CWnd* const control : GetContent()) {
    CRect rect;
    control->GetWindowRect(rect);
    ScreenToClient(rect);
    height = std::max<int>(height, rect.bottom);
  }
  m_contentHeight = height;
  return TRUE;
}

std::vector<CWnd*> CScrollDialog::GetContent() const {
  std::vector<CWnd*> content;
  for (CWnd* child = GetTopWindow(); child; child = child->GetNextWindow())
    if (child->GetDlgCtrlID() != kScrollBarId) content.push_back(child);
  return content;
}

void CScrollDialog::OnSize(UINT type, int cx, int cy) {
  // The distances were measured unscrolled, so the content returns to the top before the base
  // class lays it out.
  ScrollTo(0);
  CAnchorDialog::OnSize(type, cx, cy);
  if (!m_contentHeight) return;
  controls::ZScrollInfo info;
  info.SetScrollMax(m_contentHeight);
  info.SetScrollPage(cy);
  info.SetScrollLineInPage(5);
  m_bar.SetScrollInfo(&info, true);
  m_bar.ShowWindow(cy < m_contentHeight ? SW_SHOW : SW_HIDE);
}

LRESULT CScrollDialog::OnScroll(WPARAM, LPARAM) {
  controls::ZScrollInfo info;
  m_bar.GetScrollInfo(&info);
  ScrollTo(info.m_nPos);
  return 0;
}

// Anywhere on the page, a notch of the wheel scrolls by a row. On the scroll bar alone it scrolls by a small step.
BOOL CScrollDialog::OnMouseWheel(UINT flags, short delta, CPoint screen) {
  if (!m_bar.IsWindowVisible()) return CAnchorDialog::OnMouseWheel(flags, delta, screen);
  constexpr int kStepsInRow = 8;
  // The bar gets a notch of 120 as 960, and its notification then moves the content.
  m_bar.SendMessage(WM_MOUSEWHEEL, MAKEWPARAM(flags, delta * kStepsInRow), MAKELPARAM(screen.x, screen.y));
  return TRUE;
}

void CScrollDialog::ScrollTo(int position) {
  // From 201 to 299 this is 98, and each control rises by that much.
  const int up = position - std::exchange(m_position, position);
  if (up == 0) return;
  HDWP batch = BeginDeferWindowPos(64);  // moving a control may move others: read all places before
  for (CWnd* const control : GetContent()) {
    CRect rect;
    control->GetWindowRect(rect);
    ScreenToClient(rect);
    // The batch may be reallocated as it grows beyond 64 windows, so the returned handle replaces
    // the old one.
    batch = DeferWindowPos(batch, *control, nullptr, rect.left, rect.top - up, 0, 0,
                           SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
  }
  EndDeferWindowPos(batch);
}

void CScrollDialog::OnSetFocus(CWnd* former) {
  CAnchorDialog::OnSetFocus(former);
  if (m_bar.m_hWnd && m_bar.IsWindowVisible()) m_bar.SetFocus();
}

}  // namespace morvane
