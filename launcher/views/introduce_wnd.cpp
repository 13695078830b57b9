/*
 * Paints a background, the picture of the current page and a button that moves to and fro; a click
 * on the button leads to the next page. SetPage stores the page by name before it touches the
 * window, so that Open can continue there later. Page numbers are also the positions in the tables
 * of names and pictures, so the order of these must follow the enum.
 */
#include "launcher/views/introduce_wnd.h"

#include <algorithm>

#include "controls/util/settings.h"
#include "launcher/base/commands.h"
#include "launcher/base/resource.h"
#include "platform/classes/app.h"

using controls::CFileOperate;

namespace tavrix {
namespace {

constexpr const wchar_t *kSection = L"Config", *kKey = L"ReadIntroduce";
constexpr const wchar_t* kPageNames[] = {L"WelcomePage", L"ChangeModelPage", L"SettingPage", L"ThemeUploadPage",
                                         L"LastPage"};
// One entry fewer than the names, since kLastPage has no picture.
constexpr UINT kPagePictures[] = {kIntroductionWelcome, kIntroductionModel, kIntroductionTheme, kIntroductionUpload};
constexpr UINT_PTR kBlinkTimer = 2;
constexpr UINT kBlinkTime = 200;  // ms
constexpr int kBlinkWidth = 8;

CImage LoadPicture(UINT id) {
  CImage picture;
  picture.Load(AfxGetInstanceHandle(), id);
  picture.Premultiply();
  return picture;
}

}  // namespace

BEGIN_MESSAGE_MAP(CIntroduceWnd, CWnd)
  ON_WM_TIMER()
  ON_WM_PAINT()
  ON_WM_LBUTTONDOWN()
  ON_WM_SETCURSOR()
END_MESSAGE_MAP()

int CIntroduceWnd::ReadPageSetting() {
  CString name;
  CFileOperate::ReadIniFileInfo(kSection, kKey, name);
  // Case does not matter. An empty or unknown name starts the introduction from the beginning.
  const auto found = std::ranges::find_if(kPageNames, [&](auto* page) { return name.CompareNoCase(page) == 0; });
  return found == std::end(kPageNames) ? kWelcomePage : static_cast<int>(found - kPageNames);
}

BOOL CIntroduceWnd::Open(CWnd* frame, CPoint corner) {
  // LastPage is 4, but the pictures end at 3; without the limit, painting would reach past the end
  // of pages_.
  page_ = std::min<int>(ReadPageSetting(), kThemeUploadPage);
  // The pictures must be there before Create, because painting and the place of the button depend
  // on them.
  background_ = LoadPicture(kIntroductionBackground);
  next_ = LoadPicture(kIntroductionNext);
  finish_ = LoadPicture(kIntroductionFinish);
  pages_.clear();
  for (const UINT id : kPagePictures) pages_.push_back(LoadPicture(id));
  if (!Create(nullptr, L"", WS_CHILD | WS_VISIBLE, CRect(corner, kSize), frame, 0)) return FALSE;
  SetTimer(kBlinkTimer, kBlinkTime);
  return TRUE;
}

void CIntroduceWnd::SetPage(int page) {
  // Numbers outside the pages, such as -1, also end the introduction.
  const bool isDone = page < 0 || page >= kLastPage;
  page = isDone ? int{kLastPage} : page;
  CFileOperate::WriteIniFileInfo(kSection, kKey, kPageNames[page]);
  // Without a window, only the setting changes; FrameViewSet relies on that.
  if (!m_hWnd) return;
  if (isDone) {
    ShowWindow(SW_HIDE);
    // Posted, not sent, as the click handler of this window is still running. page_ keeps its old
    // value, which is still a valid position in pages_.
    GetParent()->PostMessage(WM_INTRODUCTION_DONE);  // the main window then destroys this one
    return;
  }
  page_ = page;
  Invalidate();
}

// --- Painting

CPoint CIntroduceWnd::GetPageCorner() const {
  constexpr int kRight = 15, kDown = 15;
  const CImage& page = pages_[static_cast<size_t>(page_)];
  return {(kSize.cx - page.GetWidth()) / 2 + kRight, (kSize.cy - page.GetHeight()) / 2 + kDown};
}

CRect CIntroduceWnd::GetButtonPlace() const {
  const CImage& page = pages_[static_cast<size_t>(page_)];
  // For a page of 880 by 540, the corner is (484 + 440 - 145, 296 + 270 - 90) = (779, 476).
  const CPoint corner(kSize.cx / 2 + page.GetWidth() / 2 - 145, kSize.cy / 2 + page.GetHeight() / 2 - 90);
  return {corner, CSize(170, 90)};
}

void CIntroduceWnd::OnPaint() {
  CPaintDC dc(this);
  const CPoint page = GetPageCorner();
  const CRect button = GetButtonPlace();
  background_.Draw(dc, 0, 0);
  pages_[static_cast<size_t>(page_)].Draw(dc, page.x, page.y);
  (page_ == kThemeUploadPage ? finish_ : next_).Draw(dc, button.left + shift_, button.top);
}

void CIntroduceWnd::OnTimer(UINT_PTR id) {
  if (id != kBlinkTimer) return CWnd::OnTimer(id);
  // Switches between 0 and 8.
  shift_ = kBlinkWidth - shift_;
  InvalidateRect(GetButtonPlace());
}

// --- Clicks

void CIntroduceWnd::OnLButtonDown(UINT flags, CPoint point) {
  CWnd::OnLButtonDown(flags, point);
  // From the fourth page this passes kLastPage, which ends the introduction.
  if (GetButtonPlace().PtInRect(point)) SetPage(page_ + 1);
}

BOOL CIntroduceWnd::OnSetCursor(CWnd* under, UINT hit, UINT message) {
  CPoint mouse;
  GetCursorPos(&mouse);
  ScreenToClient(&mouse);
  if (!GetButtonPlace().PtInRect(mouse)) return CWnd::OnSetCursor(under, hit, message);
  SetCursor(LoadCursor(nullptr, IDC_HAND));
  // TRUE ends the handling here, otherwise the default would replace the hand again.
  return TRUE;
}

}  // namespace tavrix
