#include "model/morvane/shell/tab_container.h"

#include "controls/base/messages.h"

namespace morvane {

BEGIN_MESSAGE_MAP(CTabWndContainer, CZoltWnd)
  ON_WM_CREATE()
  ON_WM_SIZE()
  ON_MESSAGE(WM_CTRL_SELCHANGE, &CTabWndContainer::OnTabSelected)
END_MESSAGE_MAP()

namespace {
constexpr UINT kBar = 62000, kPage = 62001;
}

int CTabWndContainer::OnCreate(CREATESTRUCT* create) {
  if (CZoltWnd::OnCreate(create) == -1) return -1;
  Refresh();
  return 0;
}

void CTabWndContainer::Refresh() {
  current_ = -1;
  for (const auto& page : pages_) page->DestroyWindow();
  pages_.clear();
  if (bar_.m_hWnd) bar_.DestroyWindow();

  InitTabBar(bar_);
  bar_.Create(WS_VISIBLE, CRect(CPoint(0, 0), bar_.GetSize()), this, kBar);
  pages_ = CreatePageObjects();
  for (const auto& page : pages_) page->Create(0, GetPageRect(), this, kPage);
  ShowPage(0);
  Invalidate();
}

CRect CTabWndContainer::GetPageRect() const {
  CRect client, bar;
  GetClientRect(client);
  if (bar_.m_hWnd) bar_.GetClientRect(bar);
  return GetPageRect(client, bar.Height());
}

controls::CZoltWnd* CTabWndContainer::GetPage(int index) const {
  return index >= 0 && index < static_cast<int>(pages_.size()) ? pages_[static_cast<size_t>(index)].get() : nullptr;
}

void CTabWndContainer::ShowPage(int index) {
  CZoltWnd* next = GetPage(index);
  if (!next || index == current_) return;
  if (CZoltWnd* former = GetPage(current_)) former->ShowWindow(SW_HIDE);
  current_ = index;
  next->ShowWindow(SW_SHOW);
}

void CTabWndContainer::OnSize(UINT, int cx, int) {
  if (bar_.m_hWnd) bar_.SetWidth(cx);
  for (const auto& page : pages_)
    if (page->m_hWnd) page->MoveWindow(GetPageRect());
}

LRESULT CTabWndContainer::OnTabSelected(WPARAM index, LPARAM) {
  ShowPage(static_cast<int>(index));
  OnPageActivated();
  return 0;
}

}  // namespace morvane
