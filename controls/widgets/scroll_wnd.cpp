/*
 * Scrolls a page by moving its child windows. OnSize measures the children, settles the position,
 * moves them and hands the result to the bar; a notice from the bar leads to OnVerScroll, which
 * reads the new position back. position_ must always match how far the children have been moved,
 * because MeasureContent adds it back to their places.
 */
#include "controls/widgets/scroll_wnd.h"

#include <algorithm>

#include "controls/base/messages.h"

namespace controls {

IMPLEMENT_DYNAMIC(CZoltScrollWnd, CZoltWnd)

BEGIN_MESSAGE_MAP(CZoltScrollWnd, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_SIZE()
  ON_WM_DESTROY()
  ON_MESSAGE(WM_VSCROLLBAR_NOTIFY, &CZoltScrollWnd::OnVerScroll)
END_MESSAGE_MAP()

namespace {

constexpr int kBarId = 1;

template <class Work>
void ForEachChild(HWND page, Work work) {
  for (HWND child = GetWindow(page, GW_CHILD); child; child = GetWindow(child, GW_HWNDNEXT)) {
    if (GetDlgCtrlID(child) == kBarId) continue;
    CRect rect;
    GetWindowRect(child, rect);
    POINT corner = rect.TopLeft();
    ScreenToClient(page, &corner);
    work(child, CRect(corner, rect.Size()));
  }
}

}  // namespace

int CZoltScrollWnd::OnCreate(CREATESTRUCT* create) {
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  bar_.Create(0, CRect(), this, kBarId);
  return 0;
}

CRect CZoltScrollWnd::GetClientRc() const {
  CRect client;
  if (!m_hWnd) return client;
  GetClientRect(client);
  // The width is taken off even while the bar is hidden, so the area for children stays the same
  // when the bar appears.
  if (bar_.m_hWnd) client.right -= CSimpleVerScrollBar::kWidth;
  return client;
}

int CZoltScrollWnd::MeasureContent() const {
  // Starting at -position_ makes a page without children measure 0. With position_ 30 and the
  // lowest child ending at 270, the content is 300 high.
  int bottom = -position_;
  ForEachChild(m_hWnd, [&](HWND, const CRect& rect) { bottom = std::max<int>(bottom, rect.bottom); });
  return bottom + position_;
}

void CZoltScrollWnd::OnSize(UINT type, int cx, int cy) {
  CZoltWnd::OnSize(type, cx, cy);
  ZScrollInfo info;
  info.m_nMax = MeasureContent();
  info.m_nPage = cy;
  info.m_nLinesInPage = 5;
  info.MoveTo(position_);
  shown_ = info.GetLimit() > 0 && bar_.m_hWnd;
  ScrollTo(info.m_nPos);
  if (!bar_.m_hWnd) return;
  bar_.MoveWindow(cx - CSimpleVerScrollBar::kWidth, 0, CSimpleVerScrollBar::kWidth, cy);
  bar_.SetScrollInfo(&info, true);
  bar_.ShowWindow(shown_ ? SW_SHOWNA : SW_HIDE);
}

LRESULT CZoltScrollWnd::OnVerScroll(WPARAM, LPARAM) {
  ZScrollInfo info;
  bar_.GetScrollInfo(&info);
  ScrollTo(info.m_nPos);
  return 0;
}

void CZoltScrollWnd::ScrollTo(int position) {
  // Going from 0 to 40 moves the children by -40, which is up.
  if (position != position_) ScrollControls(0, position_ - position);
  position_ = position;
}

void CZoltScrollWnd::ScrollControls(int dx, int dy) {
  HDWP batch = BeginDeferWindowPos(128);
  ForEachChild(m_hWnd, [&](HWND child, const CRect& rect) {
    // The call may return another handle, so batch is replaced each time. The windows move only in
    // EndDeferWindowPos, and SWP_NOZORDER keeps the sibling order that ForEachChild is walking.
    batch = DeferWindowPos(batch, child, nullptr, rect.left + dx, rect.top + dy, 0, 0,
                           SWP_NOACTIVATE | SWP_NOZORDER | SWP_NOSIZE);
  });
  EndDeferWindowPos(batch);
}

BOOL CZoltScrollWnd::PreTranslateMessage(MSG* message) {
  const bool isInside = message->hwnd == m_hWnd || ::IsChild(m_hWnd, message->hwnd);
  if (!shown_ || message->message != WM_MOUSEWHEEL || !isInside) return CZoltWnd::PreTranslateMessage(message);
  // The wheel message goes to the window with the focus, often a child; TRUE keeps it from being
  // dispatched there as well.
  bar_.SendMessage(WM_MOUSEWHEEL, message->wParam, message->lParam);
  return TRUE;
}

void CZoltScrollWnd::OnDestroy() {
  clear();
  CZoltWnd::OnDestroy();
}

}  // namespace controls
