#include "controls/online/exchange.h"

#include "controls/dialogs/waiting_dlg.h"
#include "platform/base/clock.h"
#include "platform/classes/app.h"
#include "platform/thread/thread.h"

namespace controls {
namespace {

constexpr DWORD kQuietTime = 500, kTick = 10;  // ms

// Waits at most half a second for the worker, without a dialog. The top-level window of `window` is disabled meanwhile,
// but still drawn. False: the worker needs longer.
bool WaitBriefly(HANDLE worker, CWnd* window) {
  const HWND owner = window ? GetTopLevelWindow(*window) : nullptr;
  const bool wasEnabled = owner && IsWindowEnabled(owner);
  if (wasEnabled) EnableWindow(owner, FALSE);
  DWORD result = WAIT_TIMEOUT;
  for (const DWORD start = GetTickCount(); result == WAIT_TIMEOUT && GetTickCount() - start < kQuietTime;) {
    MSG message;
    while (PeekMessage(&message, nullptr, 0, 0, PM_NOREMOVE) && AfxPumpMessage()) continue;
    result = WaitForSingleObject(worker, kTick);
  }
  if (wasEnabled) EnableWindow(owner, TRUE);
  return result == WAIT_OBJECT_0;
}

}  // namespace

bool RunExchange(CWnd* parent, const std::function<void(const TransferControl& control)>& exchange,
                 const CString& caption) {
  TransferControl control;
  CWaitingDlg dialog(parent);
  dialog.EnalbeSystemCloseBtn();
  if (!caption.IsEmpty()) dialog.SetCaption(caption);
  const HANDLE worker = CreateThread([&] {
    exchange(control);
    dialog.CloseDialog();
  });
  const bool isOver = caption.IsEmpty() && WaitBriefly(worker, parent);
  const bool wasEnded = !isOver && dialog.DoModal() == IDCANCEL;
  if (wasEnded) control.Stop();
  WaitForSingleObject(worker, INFINITE);
  CloseHandle(worker);
  return !wasEnded;
}

}  // namespace controls
