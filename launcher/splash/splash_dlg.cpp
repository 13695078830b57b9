#include "launcher/splash/splash_dlg.h"

#include <algorithm>

#include "launcher/base/resource.h"
#include "platform/base/clock.h"
#include "platform/classes/app.h"

namespace tavrix {
namespace {
constexpr DWORD kFade = 2000, kStay = 2000, kStep = 30;  // milliseconds

BYTE OpacityAfter(DWORD time) {
  const DWORD left = std::max(2 * kFade + kStay, time) - time;
  return static_cast<BYTE>(255 * std::min({time, left, kFade}) / kFade);
}
}  // namespace

BEGIN_MESSAGE_MAP(CSplashDialog, CDialog)
  ON_WM_TIMER()
  ON_WM_PAINT()
END_MESSAGE_MAP()

CSplashDialog::CSplashDialog() : CDialog(kSplashDialog) {
  picture_.Load(AfxGetInstanceHandle(), kSplashPicture);
  picture_.Premultiply();
}

BOOL CSplashDialog::OnInitDialog() {
  const int width = picture_.GetWidth(), height = picture_.GetHeight();
  SetWindowPos(nullptr, 0, 0, width, height, SWP_NOMOVE | SWP_NOZORDER);
  CenterWindow();

  CRect place;
  GetWindowRect(&place);
  screen_.Create(width, height, 24);
  const HDC screen = ::GetDC(nullptr);
  ::BitBlt(screen_.GetDC(), 0, 0, width, height, screen, place.left, place.top, SRCCOPY);
  screen_.ReleaseDC();
  ::ReleaseDC(nullptr, screen);

  start_ = GetTickCount();
  SetTimer(1, kStep);
  return TRUE;
}

void CSplashDialog::OnTimer(UINT_PTR) {
  const DWORD time = GetTickCount() - start_;
  if (IsAnimationOff() || time >= 2 * kFade + kStay) return EndDialog(IDOK);
  Invalidate(FALSE);
}

void CSplashDialog::OnPaint() {
  CPaintDC dc(this);
  screen_.BitBlt(dc, 0, 0);
  picture_.AlphaBlend(dc, 0, 0, OpacityAfter(GetTickCount() - start_));
}

}  // namespace tavrix
