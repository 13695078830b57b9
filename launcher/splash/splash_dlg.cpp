#include "launcher/splash/splash_dlg.h"

#include <algorithm>

#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/base/clock.h"
#include "platform/classes/app.h"

namespace tavrix {
namespace {
constexpr DWORD kFade = 2000, kStay = 2000, kStep = 30;  // milliseconds

// Fades out over the main window. Clicks go through it, so the user need not wait.
class FadingPicture : public CWnd {
 public:
  FadingPicture(const CImage& picture, CRect screen, CWnd* window) : picture_(picture) {
    window->ScreenToClient(screen);
    Create(nullptr, L"", WS_CHILD | WS_VISIBLE, screen, window, 0);
    SetWindowPos(&wndTop, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
    SetTimer(1, kStep);
  }

 protected:
  afx_msg void OnTimer(UINT_PTR) { GetTickCount() - start_ < kFade ? Invalidate() : void(DestroyWindow()); }
  afx_msg void OnPaint() {
    CPaintDC dc(this);
    const DWORD time = std::min(GetTickCount() - start_, kFade);
    picture_.AlphaBlend(dc, 0, 0, static_cast<BYTE>(255 - 255 * time / kFade));
  }
  afx_msg BOOL OnEraseBkgnd(CDC*) { return TRUE; }
  afx_msg LRESULT OnNcHitTest(CPoint) { return HTTRANSPARENT; }
  void PostNcDestroy() override { delete this; }
  DECLARE_MESSAGE_MAP()

 private:
  const CImage picture_;
  const DWORD start_ = GetTickCount();
};

BEGIN_MESSAGE_MAP(FadingPicture, CWnd)
  ON_WM_TIMER()
  ON_WM_PAINT()
  ON_WM_ERASEBKGND()
  ON_WM_NCHITTEST()
END_MESSAGE_MAP()

}  // namespace

BEGIN_MESSAGE_MAP(CSplashDialog, CDialog)
  ON_WM_TIMER()
  ON_WM_PAINT()
  ON_WM_ERASEBKGND()
END_MESSAGE_MAP()

CSplashDialog::CSplashDialog(std::function<CWnd*()> openWindow)
    : CDialog(kSplashDialog), openWindow_(std::move(openWindow)) {
  picture_.Load(AfxGetInstanceHandle(), kSplashPicture);
  picture_.Premultiply();
}

BOOL CSplashDialog::OnInitDialog() {
  if (IsAnimationOff()) return OpenWindow(), FALSE;
  SetWindowText(LoadAppString(kWindowTitle));
  SetIcon(AfxGetApp()->LoadIcon(kProgramIcon), FALSE);

  const int width = picture_.GetWidth(), height = picture_.GetHeight();
  SetWindowPos(nullptr, 0, 0, width, height, SWP_NOMOVE | SWP_NOZORDER);
  CenterWindow();

  CRect place;
  GetWindowRect(&place);
  screen_.Create(width, height, 32);  // stays transparent where the desktop lets no program read the screen
  const HDC screen = ::GetDC(nullptr);
  ::AlphaBlend(screen_.GetDC(), 0, 0, width, height, screen, place.left, place.top, width, height,
               {.AlphaFormat = AC_SRC_ALPHA});
  screen_.ReleaseDC();
  ::ReleaseDC(nullptr, screen);

  start_ = GetTickCount();
  SetTimer(1, kStep);
  return TRUE;
}

void CSplashDialog::OnTimer(UINT_PTR id) {
  if (GetTickCount() - start_ < kFade + kStay) return Invalidate();
  KillTimer(id);
  OpenWindow();
}

void CSplashDialog::OpenWindow() {
  if (CWnd* const window = openWindow_()) {
    CRect place;
    GetWindowRect(&place);
    if (!IsAnimationOff()) new FadingPicture(picture_, place, window);
    window->ShowWindow(SW_SHOW);
    window->UpdateWindow();
  }
  EndDialog(IDOK);
}

void CSplashDialog::OnPaint() {
  CPaintDC dc(this);
  screen_.Draw(dc, 0, 0);
  picture_.AlphaBlend(dc, 0, 0, static_cast<BYTE>(255 * std::min(GetTickCount() - start_, kFade) / kFade));
}

}  // namespace tavrix
