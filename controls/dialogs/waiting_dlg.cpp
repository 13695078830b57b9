/*
 * Shows an animated waiting window until a worker reports its end. The worker's thread only sets
 * closeEvent_; the timer of the dialog polls it and calls EndDialog on the dialog's own thread. A
 * request to close goes the other way: OnCancel sets the worker's cancel event and leaves the
 * dialog open until the worker answers with CloseDialog. cancelled_ remembers the request and
 * decides between IDOK and IDCANCEL.
 */
#include "controls/dialogs/waiting_dlg.h"

#include <utility>

#include "controls/base/library.h"
#include "platform/thread/thread.h"

namespace controls {

namespace {
constexpr UINT kTemplate = 8278, kCaption = 8280, kCloseButton = 9307;
constexpr UINT kPleaseWait = 64039, kCancelling = 64040;
constexpr UINT kBackground = 7861, kSpinner = 20160, kFrames = 12;
}  // namespace

BEGIN_MESSAGE_MAP(CWaitingDlg, CDialog)
  ON_WM_TIMER()
  ON_WM_ERASEBKGND()
  ON_WM_PAINT()
  ON_WM_CTLCOLOR()
  ON_COMMAND(kCloseButton, &CWaitingDlg::OnCloseButton)
END_MESSAGE_MAP()

CWaitingDlg::CWaitingDlg(CWnd* parent, HANDLE threadToResume)
    : CDialog(kTemplate, parent),
      caption_(LoadDllString(kPleaseWait)),
      threadToResume_(threadToResume),
      closeEvent_(CreateEvent(FALSE, FALSE)) {}

CWaitingDlg::~CWaitingDlg() {
  // CloseDialog sets this event, so the worker must have returned from it before the dialog is
  // destroyed.
  CloseHandle(closeEvent_);
}

void CWaitingDlg::CloseDialog() {
  SetEvent(closeEvent_);
}

bool CWaitingDlg::GetTemplate(DialogTemplate& dialog) const {
  return ReadLibraryDialog(MAKEINTRESOURCE(kTemplate), dialog);
}

BOOL CWaitingDlg::OnInitDialog() {
  CDialog::OnInitDialog();
  if (const CImage background = PictureId(kBackground).Get(); !background.IsNull()) {
    constexpr int kRound = 20;
    SetWindowPos(nullptr, 0, 0, background.GetWidth(), background.GetHeight(), SWP_NOMOVE | SWP_NOZORDER);
    // The right and bottom edges of such a region are exclusive, hence the + 1. The window owns
    // the region after this call, so it is not deleted here.
    SetWindowRgn(CreateRoundRectRgn(0, 0, background.GetWidth() + 1, background.GetHeight() + 1, kRound, kRound),
                 FALSE);
    CenterWindow();
  }
  CRect client;
  GetClientRect(client);
  if (closable_) {
    const CRect place(client.right - 32, 8, client.right - 10, 25);
    closeButton_.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, place, this, kCloseButton);
    closeButton_.SetImages(7848, 7849, 7849);
  }

  // The spinner stands a little below the middle, with the caption above it.
  constexpr int kUpperPart = 50, kGap = 10;
  const CImage spinner = PictureId(kSpinner).Get();
  const CSize size(spinner.GetWidth(), spinner.GetHeight());
  // With a client height of 200 and a spinner of 40 the top is (200 - 40 - 50) / 2 + 50 = 105,
  // where the exact middle would give 80.
  const CPoint corner((client.Width() - size.cx) / 2, (client.Height() - size.cy - kUpperPart) / 2 + kUpperPart);
  spinner_ = CRect(corner, size);
  if (CWnd* caption = GetDlgItem(kCaption)) {
    CRect text;
    caption->GetClientRect(text);
    const int top = spinner.IsNull() ? kUpperPart : spinner_.top - kGap - text.Height();
    caption->MoveWindow((client.Width() - text.Width()) / 2, top, text.Width(), text.Height());
  }
  ShowCaption();
  SetTimer(1, 100);
  // The worker starts after the window, caption and timer are ready.
  if (threadToResume_) ResumeThread(threadToResume_);
  EndIfCloseRequested();  // a quick worker has finished already: the dialog never appears
  return TRUE;
}

// --- Caption

void CWaitingDlg::SetCaption(const wchar_t* text) {
  caption_ = text;
  captionChanged_ = true;
}

void CWaitingDlg::ChangeCaption(const wchar_t* text) {
  SetCaption(text);
  // Before DoModal there is no window, and OnInitDialog shows the stored caption later.
  if (m_hWnd) ShowCaption();
}

void CWaitingDlg::ShowCaption() {
  captionChanged_ = false;
  SetDlgItemText(kCaption, caption_);
}

// --- The end

bool CWaitingDlg::EndIfCloseRequested() {
  // A timeout of 0 makes this a mere look at the event, so the animation does not stall.
  if (WaitForSingleObject(closeEvent_, 0) != WAIT_OBJECT_0) return false;
  EndDialog(cancelled_ ? IDCANCEL : IDOK);
  return true;
}

void CWaitingDlg::OnTimer(UINT_PTR) {
  // The dialog has ended, so nothing more is drawn or scheduled.
  if (EndIfCloseRequested()) return;
  if (captionChanged_) ShowCaption();
  frame_ = (frame_ + 1) % kFrames;
  InvalidateRect(spinner_);
}

void CWaitingDlg::OnCancel() {
  // Later requests are dropped, so the worker is asked once however often the user clicks.
  if (std::exchange(cancelled_, true)) return;
  // With no worker to ask, the dialog requests its own end, and the next tick returns IDCANCEL.
  if (!cancelEvent_) return CloseDialog();
  SetEvent(cancelEvent_);
  ChangeCaption(LoadDllString(kCancelling));
}

BOOL CWaitingDlg::PreTranslateMessage(MSG* message) {
  // wParam is a key code only in WM_KEYDOWN, so this counts only together with the test of the
  // message below.
  const bool isEnd = message->wParam == VK_RETURN || message->wParam == VK_ESCAPE || message->wParam == VK_SPACE;
  return (message->message == WM_KEYDOWN && isEnd) || CDialog::PreTranslateMessage(message);
}

// --- Drawing

BOOL CWaitingDlg::OnEraseBkgnd(CDC* dc) {
  const CImage background = PictureId(kBackground).Get();
  if (background.IsNull()) return CDialog::OnEraseBkgnd(dc);
  background.Draw(*dc, 0, 0);
  return TRUE;
}

void CWaitingDlg::OnPaint() {
  CPaintDC dc(this);
  // The frames are consecutive picture ids, from kSpinner to kSpinner + 11.
  PictureId(kSpinner + frame_).Get().Draw(dc, spinner_.left, spinner_.top);
}

HBRUSH CWaitingDlg::OnCtlColor(CDC* dc, CWnd* control, UINT kind) {
  CDialog::OnCtlColor(dc, control, kind);
  dc->SetBkMode(TRANSPARENT);
  return static_cast<HBRUSH>(GetStockObject(NULL_BRUSH));
}

}  // namespace controls
