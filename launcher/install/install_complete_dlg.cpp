/*
 * Shows which model was installed and asks with two radio buttons whether to use it now. Commands
 * of the buttons and clicks on the texts beside them both end in Choose, which checks one and
 * clears the other. The heading is kept as the window text, which OnInitDialog sets and OnPaint
 * reads.
 */
#include "launcher/install/install_complete_dlg.h"

#include "controls/base/caption.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"

using namespace controls;

namespace tavrix {
namespace {

// The radio ids must stay neighbours in this order: the message map takes the range 9810 to 9811.
constexpr UINT kConfirmButton = 9805, kNowButton = 9810, kLaterButton = 9811;

// Places of the texts beside the radio buttons: they can be clicked, too.
const CRect kNowPlace(30, 55, 130, 80), kLaterPlace(30, 110, 350, 135);

}  // namespace

BEGIN_MESSAGE_MAP(CModelInstallCompleteDlg, CZoltPopupDlg)
  ON_WM_PAINT()
  ON_COMMAND(kConfirmButton, &CModelInstallCompleteDlg::OnOK)
  ON_COMMAND_RANGE(kNowButton, kLaterButton, &CModelInstallCompleteDlg::OnChoice)
END_MESSAGE_MAP()

bool CModelInstallCompleteDlg::AskToUseNow() {
  // DoModal has destroyed the windows by now, so GetCheck must answer from the object.
  return DoModal() == IDOK && now_.GetCheck();
}

BOOL CModelInstallCompleteDlg::OnInitDialog() {
  CZoltPopupDlg::OnInitDialog();
  CString heading;
  heading.Format(LoadAppString(kInstalled), model_);
  SetWindowText(heading);
  constexpr DWORD kStyle = WS_CHILD | WS_VISIBLE | BS_OWNERDRAW;
  now_.Create(L"", kStyle, CRect(30, 60, 46, 76), this, kNowButton);
  later_.Create(L"", kStyle, CRect(30, 115, 46, 131), this, kLaterButton);
  confirm_.SetButtonText(LoadAppString(kTextConfirm));
  confirm_.Create(L"", kStyle, CRect(197, 160, 285, 195), this, kConfirmButton);
  Choose(true);
  return TRUE;
}

void CModelInstallCompleteDlg::OnChoice(UINT id) {
  Choose(id == kNowButton);
}

void CModelInstallCompleteDlg::Choose(bool now) {
  now_.SetCheck(now);
  later_.SetCheck(!now);
}

// Enter and Escape close this pop-up, unlike others.
BOOL CModelInstallCompleteDlg::PreTranslateMessage(MSG* message) {
  // The point is relative to the window that got the message, so clicks on child controls must not
  // be compared with these places.
  if (message->message == WM_LBUTTONUP && message->hwnd == m_hWnd) {
    const CPoint point(message->lParam);
    if (kNowPlace.PtInRect(point)) Choose(true);
    if (kLaterPlace.PtInRect(point)) Choose(false);
  }
  // Skips the direct base, CZoltPopupDlg, and whatever it does with keys.
  return CShinningDlg::PreTranslateMessage(message);
}

void CModelInstallCompleteDlg::OnPaint() {
  CPaintDC dc(this);
  const auto draw = [&](const CString& text, int fontHeight, const CRect& place, UINT format) {
    DrawCaption(&dc, text, GetSharedFont(fontHeight), RGB(118, 118, 118), place, format | DT_VCENTER | DT_SINGLELINE);
  };
  CString heading;
  GetWindowText(heading);
  draw(heading, 24, CRect(30, 20, 463, 50), DT_CENTER);
  draw(LoadAppString(kUseNow), 23, CRect(52, 60, 463, 80), DT_LEFT);
  draw(LoadAppString(kUseLater), 23, CRect(52, 115, 463, 135), DT_LEFT);
}

}  // namespace tavrix
