#include "launcher/manager/aid_wnd.h"

#include "companions/quorle/log.h"
#include "controls/base/gdi_helper.h"

namespace tavrix {
namespace {
const controls::PictureId kShade = 240;
constexpr int kGrip = 70;
}  // namespace

BEGIN_MESSAGE_MAP(CModuleManageAidWnd, CZoltWnd)
  ON_WM_PAINT()
  ON_WM_NCHITTEST()
  ON_MESSAGE(WM_NCLBUTTONDOWN, &CModuleManageAidWnd::OnNcLButtonDown)
  ON_WM_ACTIVATE()
END_MESSAGE_MAP()

void CModuleManageAidWnd::Open(CWnd* frame) {
  CRect place;
  frame->GetWindowRect(place);
  CreateEX(WS_EX_LAYERED, WS_POPUP, place, frame, 0);
  LOG_Info(L"CModuleManageAidWnd,\tinto OnCreate");
  SetLayeredWindowAttributes(0, 255, LWA_ALPHA);
  LOG_Info(L"CModuleManageAidWnd,\twill out of OnCreate");
  ShowWindow(SW_SHOWNA);
}

void CModuleManageAidWnd::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  controls::GdiHelper::TileDraw(&dc, kShade.Get(), client);
}

LRESULT CModuleManageAidWnd::OnNcHitTest(CPoint screen) {
  ScreenToClient(&screen);
  return screen.y < kGrip ? HTCAPTION : HTCLIENT;
}

// Nothing moves while a dialog is open over the manager.
LRESULT CModuleManageAidWnd::OnNcLButtonDown(WPARAM hit, LPARAM) {
  if (hit == HTCAPTION && manager_ && manager_->IsWindowEnabled()) GetParent()->SendMessage(WM_SYSCOMMAND, SC_MOVE);
  return 0;
}

void CModuleManageAidWnd::OnActivate(UINT state, CWnd* other, BOOL minimized) {
  CZoltWnd::OnActivate(state, other, minimized);
  if (state != WA_INACTIVE && manager_ && manager_->m_hWnd) manager_->GetLastActivePopup()->SetActiveWindow();
}

}  // namespace tavrix
