/*
 * A child window with three states: a picture while loading, a picture with a retry button after a
 * failure, or the web page. Retry sets a timer that calls Load; Load navigates and starts the time
 * limit. The result comes from CheckPage or from the limit, whichever is first. SetState stops
 * both timers and adjusts page and button, so changes of state should go through it.
 */
#include "launcher/views/web_browser_dlg.h"

#include <algorithm>

#include "controls/dialogs/zolt_message_box.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/classes/message_box.h"

using namespace controls;

namespace tavrix {
namespace {

const PictureId kLoadingPicture = 245, kFailedPicture = 260;
constexpr UINT kRetry = 1025, kRetryNormal = 9209, kRetryHover = 9208;
const CPoint kRetryPlace(40, 579);  // measured from the middle of the picture's upper edge
constexpr UINT_PTR kLoadTimer = 1, kLimitTimer = 2;
constexpr UINT kLongestLoad = 8000;  // ms

CString GetPageAddress(int skin) {
  CString host = GetServiceAddress(L"ThemeLibraryHost");
  if (host.IsEmpty()) return {};
  // A host without a scheme gets https; one that names its scheme keeps it.
  if (host.Find(L"://") < 0) host = L"https://" + host;
  return host + L"/?q=service/gettheme&code=zoltthmedit&skin=" + CString(std::to_wstring(skin));
}

}  // namespace

BEGIN_MESSAGE_MAP(CWebBrowserDlg, CWnd)
  ON_WM_PAINT()
  ON_WM_SIZE()
  ON_WM_TIMER()
  ON_COMMAND(kRetry, &CWebBrowserDlg::Retry)
END_MESSAGE_MAP()

void CWebBrowserDlg::Show(CWnd* frame, const CRect& place) {
  if (!m_hWnd) {
    Create(nullptr, L"", WS_CHILD, place, frame, 0);
    page_.Create(WS_CHILD, CRect(CPoint(), place.Size()), this);
    retry_.Create(L"", WS_CHILD | BS_OWNERDRAW, CRect(), this, kRetry);
    retry_.SetImages(kRetryNormal, kRetryHover, kRetryHover);
  }
  MoveWindow(place);
  // MoveWindow sends no WM_SIZE when the size stays the same, as on the first call, and the button
  // still has an empty rectangle then.
  OnSize(0, place.Width(), place.Height());
  ShowWindow(SW_SHOW);
  BringWindowToTop();
  Retry();
}

void CWebBrowserDlg::Hide() {
  ShowWindow(SW_HIDE);
  // Stops page and timers, so that no limit or late result acts on the hidden window.
  SetState(kFailed);
}

void CWebBrowserDlg::SetPageSkin(int skin) {
  skin_ = skin;
  // A hidden window only remembers the number, as Show loads the page anyway.
  if (m_hWnd && IsWindowVisible()) Retry();
}

void CWebBrowserDlg::Retry() {
  SetState(kLoading);
  SetTimer(kLoadTimer, 0);  // by timer, so that the loading picture is painted before the web engine starts
}

void CWebBrowserDlg::Load() {
  const CString address = GetPageAddress(skin_);
  if (address.IsEmpty()) {
    // Comes before the message box, so that the failed state is already set while the box is open.
    SetState(kFailed);
    ZoltMessageBox(LoadAppString(kNoServer), LoadAppString(kMessageTitle), MB_OK);
    return;
  }
  page_.Navigate(address);
  SetTimer(kLimitTimer, kLongestLoad);
}

// A network's login page may come instead: only the library has this brand in its title.
void CWebBrowserDlg::CheckPage(bool succeeded, CString title) {
  // After the limit or Hide the state is kFailed, and a late result is ignored.
  if (state_ == kLoading) SetState(succeeded && title.MakeLower().Find(L"zolt") >= 0 ? kLoaded : kFailed);
}

void CWebBrowserDlg::OnTimer(UINT_PTR id) {
  // Windows timers repeat until they are stopped; both of these should act once.
  KillTimer(id);
  id == kLoadTimer ? Load() : SetState(kFailed);
}

void CWebBrowserDlg::SetState(State state) {
  state_ = state;
  for (const UINT_PTR timer : {kLoadTimer, kLimitTimer}) KillTimer(timer);
  if (state != kLoaded) page_.Stop();
  page_.ShowWindow(state == kLoaded ? SW_SHOW : SW_HIDE);
  retry_.ShowWindow(state == kFailed ? SW_SHOW : SW_HIDE);
  Invalidate();
}

CRect CWebBrowserDlg::GetPicturePlace() const {
  CRect client;
  GetClientRect(&client);
  const CImage picture = kFailedPicture.Get();
  const CSize size(picture.GetWidth(), picture.GetHeight());
  // A window narrower than the picture cuts it off on the right only.
  return {CPoint(std::max(0, (client.Width() - int{size.cx}) / 2), 0), size};
}

void CWebBrowserDlg::OnSize(UINT, int cx, int cy) {
  // Create already sends WM_SIZE, before the button exists.
  if (!retry_.m_hWnd) return;
  page_.MoveWindow(0, 0, cx, cy);
  const CRect picture = GetPicturePlace();
  // If the picture fits into a width of 1027, its middle is near 513 and the button starts near
  // (553, 579).
  const CPoint corner = CPoint(picture.CenterPoint().x, 0) + kRetryPlace;
  retry_.MoveWindow(CRect(corner, CSize(retry_.GetImageWidth(), retry_.GetImageHeight())));
  Invalidate();
}

void CWebBrowserDlg::OnPaint() {
  // Needed even when nothing is drawn: it marks the area as painted, otherwise WM_PAINT would keep
  // coming.
  CPaintDC dc(this);
  if (state_ == kLoaded) return;
  const CRect place = GetPicturePlace();
  (state_ == kLoading ? kLoadingPicture : kFailedPicture).Get().Draw(dc, place.left, place.top);
}

}  // namespace tavrix
