#include "launcher/popups/popup_dlg.h"

#include "controls/base/caption.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "launcher/popups/progress_ctrl.h"

using namespace controls;

namespace tavrix {
namespace {

const PictureId kBackground = 197;
constexpr UINT kConfirmButton = 9800, kYesButton = 9801, kNoButton = 9802;

bool IsKey(const MSG* message, WPARAM key) {
  return message->message == WM_KEYDOWN && message->wParam == key;
}

}  // namespace

IMPLEMENT_DYNAMIC(CZoltPopupDlg, CShinningDlg)

BEGIN_MESSAGE_MAP(CZoltPopupDlg, CShinningDlg)
  ON_WM_ERASEBKGND()
  ON_MESSAGE(WM_PROGRESS_PAUSE, &CZoltPopupDlg::OnProgressPause)
  ON_MESSAGE(WM_PROGRESS_RESUME, &CZoltPopupDlg::OnProgressResume)
END_MESSAGE_MAP()

BEGIN_MESSAGE_MAP(CZoltMsgDlg, CZoltPopupDlg)
  ON_WM_PAINT()
  ON_COMMAND_RANGE(kConfirmButton, kNoButton, &CZoltMsgDlg::OnButton)
END_MESSAGE_MAP()

// --- CZoltPopupDlg

BOOL CZoltPopupDlg::OnInitDialog() {
  constexpr int kRound = 20;
  CShinningDlg::OnInitDialog();
  const CImage background = kBackground.Get();
  const int width = background.GetWidth(), height = background.GetHeight();
  SetWindowPos(nullptr, 0, 0, width, height, SWP_NOMOVE | SWP_NOZORDER);
  SetWindowRgn(CreateRoundRectRgn(0, 0, width + 1, height + 1, kRound, kRound), FALSE);
  CenterWindow();
  return TRUE;
}

BOOL CZoltPopupDlg::PreTranslateMessage(MSG* message) {
  return IsKey(message, VK_RETURN) || IsKey(message, VK_ESCAPE) || CShinningDlg::PreTranslateMessage(message);
}

BOOL CZoltPopupDlg::OnEraseBkgnd(CDC* dc) {
  kBackground.Get().Draw(*dc, 0, 0);
  return TRUE;
}

// --- CZoltMsgDlg

CZoltMsgDlg::Answer CZoltMsgDlg::ShowMessage(const CString& text, Style style) {
  text_ = text, style_ = style, answer_ = kNo;
  DoModal();
  return answer_;
}

BOOL CZoltMsgDlg::OnInitDialog() {
  CZoltPopupDlg::OnInitDialog();
  SetWindowText(text_);
  CRect client;
  GetClientRect(client);
  const int middle = client.CenterPoint().x;
  if (style_ == kConfirm) {
    AddButton(middle - 44, kTextConfirm, kConfirmButton, confirm_);
  } else {
    AddButton(middle - 150, kTextYes, kYesButton, yes_);
    AddButton(middle + 62, kTextNo, kNoButton, no_);
  }
  return TRUE;
}

void CZoltMsgDlg::AddButton(int left, UINT text, UINT id, CZoltButton& button) {
  const CRect place(CPoint(left, 120), CSize(88, 35));
  button.SetButtonText(LoadAppString(text));
  button.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, place, this, id);
}

BOOL CZoltMsgDlg::PreTranslateMessage(MSG* message) {
  if (IsKey(message, VK_RETURN)) return End(style_ == kConfirm ? kConfirmed : kYes), TRUE;
  if (IsKey(message, VK_ESCAPE)) return OnCancel(), TRUE;
  return CZoltPopupDlg::PreTranslateMessage(message);
}

void CZoltMsgDlg::OnButton(UINT id) {
  End(id == kConfirmButton ? kConfirmed : id == kYesButton ? kYes : kNo);
}

void CZoltMsgDlg::OnCancel() {
  End(style_ == kConfirm ? kConfirmed : kNo);
}

void CZoltMsgDlg::End(Answer answer) {
  answer_ = answer;
  EndDialog(IDOK);
}

void CZoltMsgDlg::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  const CRect place(20, 50, client.right - 20, 100);
  DrawCaption(&dc, text_, GetSharedFont(27), RGB(118, 118, 118), place, DT_CENTER | DT_WORDBREAK | DT_NOPREFIX);
}

}  // namespace tavrix
