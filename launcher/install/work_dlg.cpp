#include "launcher/install/work_dlg.h"

#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/thread/thread.h"

namespace tavrix {
namespace {
constexpr UINT WM_DOWNLOAD_PROGRESS = WM_USER + 0x13, WM_WORK_OVER = WM_USER + 0x14;
}

BEGIN_MESSAGE_MAP(CWorkDlg, CZoltPopupDlg)
  ON_WM_DESTROY()
  ON_WM_PAINT()
  ON_MESSAGE(WM_DOWNLOAD_PROGRESS, &CWorkDlg::OnWorkProgress)
  ON_MESSAGE(WM_WORK_OVER, &CWorkDlg::OnWorkOver)
END_MESSAGE_MAP()

Outcome CWorkDlg::Run() {
  DoModal();
  return outcome_;
}

BOOL CWorkDlg::OnInitDialog() {
  CZoltPopupDlg::OnInitDialog();
  worker_ = CreateThread([this, window = m_hWnd] { ::PostMessage(window, WM_WORK_OVER, Work(control_), 0); });
  return TRUE;
}

void CWorkDlg::OnDestroy() {
  control_.Stop();
  WaitForSingleObject(worker_, INFINITE);
  CloseHandle(worker_);
  CZoltPopupDlg::OnDestroy();
}

void CWorkDlg::PostProgress(ULONGLONG done, ULONGLONG all) {
  ::PostMessage(m_hWnd, WM_DOWNLOAD_PROGRESS, all ? done * 100 / all : 0, 0);
}

LRESULT CWorkDlg::OnWorkProgress(WPARAM percent, LPARAM) {
  ShowProgress(static_cast<int>(percent));
  Invalidate();  // the texts may have changed
  return 0;
}

void CWorkDlg::AskToCancel() {
  if (isAsking_ || isOver_) return;
  const bool wasPaused = control_.IsPaused();
  control_.SetPaused(true);
  isAsking_ = true;
  const auto answer = CZoltMsgDlg(this).ShowMessage(LoadAppString(kWhetherToCancel), CZoltMsgDlg::kYesNo);
  isAsking_ = false;
  isCancelled_ = answer == CZoltMsgDlg::kYes;
  if (isCancelled_)
    control_.Stop();
  else
    control_.SetPaused(wasPaused);
  if (isOver_) Close();
}

LRESULT CWorkDlg::OnWorkOver(WPARAM outcome, LPARAM) {
  outcome_ = static_cast<Outcome>(outcome);
  isOver_ = true;
  if (!isAsking_) Close();
  return 0;
}

void CWorkDlg::Close() {
  if (isCancelled_ && outcome_ != kComplete) outcome_ = kCancelled;
  if (outcome_ > kCancelled) CZoltMsgDlg(this).ShowMessage(LoadAppString(outcome_), CZoltMsgDlg::kConfirm);
  EndDialog(IDOK);
}

void CWorkDlg::OnPaint() {
  CPaintDC dc(this);
  DrawTexts(&dc);
}

}  // namespace tavrix
