/*
 * Shows an update on the screen while an UpdateWorker carries it out on a thread of its own. The
 * dialog posts itself a message to start that thread, and the worker's listener posts each step
 * back, so the controls are touched on the window's thread alone. A message carries just the step
 * and the error; byte counts and speed are fetched from the worker when the message is handled.
 * Both ends, a stop and a success, join the thread before they go on.
 */
#include "updater/pellor_dlg.h"

#include <utility>

#include "companions/quorle/log.h"
#include "platform/classes/app.h"
#include "platform/controls/look.h"
#include "platform/thread/thread.h"
#include "updater/resource.h"

namespace pellor {
namespace {

constexpr COLORREF kDone = RGB(0x0B, 0x98, 0x4B);

CString Load(UINT id) {
  CString text;
  text.LoadString(id);
  return text;
}

}  // namespace

BEGIN_MESSAGE_MAP(CPellorDlg, CTitledDialog)
  ON_WM_DESTROY()
  ON_WM_TIMER()
  ON_WM_CTLCOLOR()
  ON_MESSAGE(WM_START_UPDATE, &CPellorDlg::OnStartUpdate)
  ON_MESSAGE(WM_UPDATE_PROGRESS, &CPellorDlg::OnUpdateProgress)
END_MESSAGE_MAP()

CPellorDlg::CPellorDlg(const CUpdateCmdLine& line)
    : CTitledDialog(kUpdateDialog),
      worker_(line, [this](UpdateStep step, UpdateError error) { PostMessage(WM_UPDATE_PROGRESS, step, error); }) {}

BOOL CPellorDlg::OnInitDialog() {
  CTitledDialog::OnInitDialog();
  const HICON icon = AfxGetApp()->LoadIcon(kUpdaterIcon);
  SetIcon(icon, TRUE);
  SetIcon(icon, FALSE);
  SetWindowText(Load(kDialogTitle));
  SetDlgItemText(IDOK, Load(kOkText));
  SetDlgItemText(IDCANCEL, Load(kCancelText));
  PostMessage(WM_START_UPDATE);
  return TRUE;
}

void CPellorDlg::DoDataExchange(CDataExchange* exchange) {
  DDX_Control(exchange, kStatusLine, m_staticStatus);
  DDX_Control(exchange, kProgressBar, m_progress);
  DDX_Control(exchange, kDetailLine, m_staticDetail);
}

LRESULT CPellorDlg::OnStartUpdate(WPARAM, LPARAM) {
  JoinWorker();
  thread_ = CreateThread([this] { worker_.UpdateThread(); });
  return 0;
}

// Waiting here on the window's thread cannot deadlock, because the listener posts its messages and
// does not wait for the window. The handle is cleared, so a later call from OnDestroy returns at
// once.
void CPellorDlg::JoinWorker() {
  if (!thread_) return;
  WaitForSingleObject(thread_, INFINITE);
  CloseHandle(std::exchange(thread_, nullptr));
}

void CPellorDlg::OnDestroy() {
  // Without the cancel, destroying the window during a download would wait for the rest of it. An
  // installation that is already running is waited for to its end.
  worker_.Cancel();
  JoinWorker();
  CTitledDialog::OnDestroy();
}

// --- Progress

LRESULT CPellorDlg::OnUpdateProgress(WPARAM step, LPARAM error) {
  switch (step) {
    case UPD_MANIFEST_CHECK:
      SetStatus(kCheckingText);
      break;
    case UPD_DOWNLOAD_START:
      SetStatus(kDownloadingText);
      ShowButton(IDCANCEL, true);
      break;
    case UPD_DOWNLOAD_PROGRESS:
      ShowProgress(kDownloadDetail);
      break;
    case UPD_DOWNLOAD_DONE:
      ShowButton(IDCANCEL, false);
      EnableCloseButton(false);
      SetStatus(kInstallingText);
      break;
    case UPD_INSTALL_PROGRESS:
      ShowProgress(kInstallDetail);
      break;
    case UPD_STOPPED:
      OnStopped(static_cast<UpdateError>(error));
      break;
    case UPD_COMPLETE:
      OnComplete();
      break;
    default:
      break;
  }
  return 0;
}

CString CPellorDlg::GetErrorText(UpdateError error) const {
  switch (error) {
    case kNoManifest:
      return Load(kNoManifestText);
    case kBadManifest:
      return Load(kBadManifestText);
    case kNothingNew:
      return Load(kNothingNewText);
    case kCancelled:
      return Load(kCancelledText);
    case kNotInstalled:
      return Load(kNotInstalledText) + (worker_.GetFault().IsEmpty() ? L"" : L"\n" + worker_.GetFault());
    default:
      return Load(kDownloadFailedText);
  }
}

void CPellorDlg::SetStatus(UINT text) {
  m_staticStatus.SetWindowText(Load(text));
  m_staticDetail.SetWindowText(L"");
  m_progress.SetPos(0);
}

void CPellorDlg::ShowProgress(UINT format) {
  const ProgressRecord progress = worker_.GetProgress();
  // A total of 0 leaves the bar where it is. Both detail formats get the same three arguments; the
  // speed is empty during an installation.
  if (progress.total) m_progress.SetPos(progress.GetPercent());
  CString detail;
  detail.Format(format, progress.done, progress.total, progress.speed);
  m_staticDetail.SetWindowText(detail);
}

void CPellorDlg::ShowButton(int id, bool isShown) {
  GetDlgItem(id)->EnableWindow(isShown);
  GetDlgItem(id)->ShowWindow(isShown ? SW_SHOW : SW_HIDE);
}

// --- The end

void CPellorDlg::OnStopped(UpdateError error) {
  // The fault belongs to the worker thread until that has ended, so the join comes before
  // GetErrorText.
  JoinWorker();
  const CString text = GetErrorText(error);
  LOG_Info(L"%s", text);
  AfxMessageBox(text);
  EndDialog(IDOK);
}

void CPellorDlg::OnComplete() {
  JoinWorker();
  // Set before the status text changes, so that OnCtlColor paints the new text in kDone. From here
  // on OnOK and OnCancel close the dialog.
  complete_ = true;
  SetStatus(kCompleteText);
  m_progress.ShowWindow(SW_HIDE);
  m_staticDetail.ShowWindow(SW_HIDE);
  ShowButton(IDOK, true);
  EnableCloseButton(true);
  SetTimer(1, 1000);
}

void CPellorDlg::OnTimer(UINT_PTR id) {
  // From 3, the first tick leaves 2 and writes "(2)" behind the button's text, the second writes
  // "(1)", and the third closes the dialog.
  if (id == 1 && --m_nCountdown == 0) {
    KillTimer(1);
    EndDialog(IDOK);
  } else if (id == 1) {
    CString text;
    text.Format(L"%s(%d)", Load(kOkText), m_nCountdown);
    SetDlgItemText(IDOK, text);
  }
  CTitledDialog::OnTimer(id);
}

// Enter must not close the dialog while its button is hidden.
void CPellorDlg::OnOK() {
  if (complete_) CTitledDialog::OnOK();
}

// The dialog closes when the worker has stopped.
void CPellorDlg::OnCancel() {
  if (complete_) return OnOK();
  worker_.Cancel();
}

HBRUSH CPellorDlg::OnCtlColor(CDC* dc, CWnd* control, UINT kind) {
  const HBRUSH brush = CTitledDialog::OnCtlColor(dc, control, kind);
  if (control == &m_staticStatus) dc->SetTextColor(complete_ ? kDone : look::kInk);
  if (control == &m_staticDetail) dc->SetTextColor(look::kQuiet);
  return brush;
}

}  // namespace pellor
