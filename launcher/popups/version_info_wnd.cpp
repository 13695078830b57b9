#include "launcher/popups/version_info_wnd.h"

#include "controls/base/caption.h"
#include "controls/base/messages.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "launcher/popups/wrapped_text.h"

using namespace controls;

namespace tavrix {
namespace {

const PictureId kBackground = 8016;
constexpr UINT kCloseButton = 9111, kScrollBar = 1;
constexpr int kLineHeight = 22;

CSize GetBackgroundSize() {
  const CImage background = kBackground.Get();
  return {background.GetWidth(), background.GetHeight()};
}

CRect TextArea() {
  const CSize size = GetBackgroundSize();
  return {18, 57, size.cx - 18, size.cy - 28};
}

}  // namespace

BEGIN_MESSAGE_MAP(CVersionInfoWnd, CShinningDlg)
  ON_WM_ERASEBKGND()
  ON_WM_PAINT()
  ON_WM_ACTIVATE()
  ON_MESSAGE(WM_CLICKOUT, &CVersionInfoWnd::OnClickOut)
  ON_MESSAGE(WM_VSCROLLBAR_NOTIFY, &CVersionInfoWnd::OnScroll)
  ON_COMMAND(kCloseButton, &CVersionInfoWnd::OnOK)
END_MESSAGE_MAP()

CVersionInfoWnd::CVersionInfoWnd(CWnd* parent, CPoint corner, Page page, std::vector<CString> lines)
    : CShinningDlg(parent), corner_(corner), page_(page), text_(std::move(lines)) {}

BOOL CVersionInfoWnd::OnInitDialog() {
  constexpr int kRound = 16;
  CShinningDlg::OnInitDialog();
  const CSize size = GetBackgroundSize();
  CRect screen;
  SystemParametersInfo(SPI_GETWORKAREA, 0, &screen, 0);
  CRect place(corner_, size);
  if (place.bottom > screen.bottom) place.MoveToXY(place.left, corner_.y - 25 - size.cy);
  if (place.right > screen.right) place.MoveToXY(corner_.x + 50 - size.cx, place.top);
  if (place.left < 0) place.MoveToXY(0, place.top);
  MoveWindow(place);
  SetWindowRgn(CreateRoundRectRgn(0, 0, size.cx + 1, size.cy + 1, kRound, kRound), FALSE);
  Arrange();
  return TRUE;
}

void CVersionInfoWnd::Arrange() {
  const CRect area = TextArea();
  const CSize size = GetBackgroundSize();
  close_.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(), this, kCloseButton);
  close_.SetImages(7120, 7121, 7121);
  close_.MoveWindow(size.cx - 3 - close_.GetImageWidth(), 8, close_.GetImageWidth(), close_.GetImageHeight());

  Wrap(area.Width() - 5);
  if (int(lines_.size()) <= area.Height() / kLineHeight) return;
  Wrap(area.Width() - 5 - CSimpleVerScrollBar::kWidth);
  bar_.Create(WS_VISIBLE, CRect(area.right - CSimpleVerScrollBar::kWidth, 60, area.right, area.bottom), this,
              kScrollBar);
  ZScrollInfo info;
  info.m_nMax = int(lines_.size()) * kLineHeight;
  info.m_nPage = area.Height() - 5;
  info.m_nLinesInPage = 10;
  bar_.SetScrollInfo(&info, true);
}

void CVersionInfoWnd::Wrap(int width) {
  lines_.clear();
  for (CString text : text_) {
    text.Replace(L"\r", L"");
    for (CString& line : WrapText(text.Trim(), GetSharedFont(19), width)) lines_.push_back(std::move(line));
  }
}

// --- Painting

BOOL CVersionInfoWnd::OnEraseBkgnd(CDC* dc) {
  kBackground.Get().Draw(*dc, 0, 0);
  return TRUE;
}

void CVersionInfoWnd::DrawHeading(CDC* dc) const {
  constexpr COLORREF kTitle = RGB(92, 92, 92), kTip = RGB(138, 138, 138);
  constexpr UINT kLine = DT_SINGLELINE | DT_VCENTER;
  if (page_ == kUpgradeNotes)
    return DrawCaption(dc, LoadAppString(kNotesTitle), GetSharedFont(23), kTitle, CRect(23, 16, 380, 34), kLine);
  DrawCaption(dc, LoadAppString(kRequirementsTitle), GetSharedFont(24), kTitle, CRect(23, 6, 380, 34), kLine);
  DrawCaption(dc, LoadAppString(kRequirementsTip), GetSharedFont(19), kTip, CRect(23, 35, 380, 54), DT_SINGLELINE);
}

void CVersionInfoWnd::OnPaint() {
  CPaintDC dc(this);
  DrawHeading(&dc);
  const CRect area = TextArea();
  dc.IntersectClipRect(area);
  CRect line(area.left + 5, area.top + 5 - offset_, area.right, area.top + 5 - offset_ + kLineHeight);
  for (const CString& text : lines_) {
    DrawCaption(&dc, text, GetSharedFont(19), RGB(118, 118, 118), line, DT_SINGLELINE | DT_NOPREFIX);
    line.OffsetRect(0, kLineHeight);
  }
}

// --- Scrolling and closing

LRESULT CVersionInfoWnd::OnScroll(WPARAM, LPARAM) {
  ZScrollInfo info;
  bar_.GetScrollInfo(&info);
  offset_ = info.m_nPos;
  InvalidateRect(TextArea());
  return 0;
}

BOOL CVersionInfoWnd::PreTranslateMessage(MSG* message) {
  if (message->message == WM_MOUSEWHEEL && bar_.m_hWnd) {
    return bar_.SendMessage(WM_MOUSEWHEEL, message->wParam, message->lParam), TRUE;
  }
  if (message->message == WM_SYSKEYDOWN) return OnOK(), TRUE;
  return CShinningDlg::PreTranslateMessage(message);
}

LRESULT CVersionInfoWnd::OnClickOut(WPARAM, LPARAM) {
  OnOK();
  return 0;
}

void CVersionInfoWnd::OnActivate(UINT state, CWnd* other, BOOL minimized) {
  CShinningDlg::OnActivate(state, other, minimized);
  if (state == WA_INACTIVE) EndDialog(IDOK);  // a click in another program
}

}  // namespace tavrix
