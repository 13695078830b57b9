/*
 * Shows a modal window with a turning spinner while a worker thread runs. `Run` stores the
 * thread's handle before the modal loop starts, and the thread is resumed only when the window is
 * set up. From then on a timer advances one frame counter, and painting derives both the spinner
 * picture and the number of dots from it.
 */
#include "model/morvane/shell/waiting_pack_dlg.h"

#include "controls/base/caption.h"
#include "controls/base/mem_dc.h"
#include "model/morvane/shell/module.h"
#include "platform/thread/thread.h"

namespace morvane {
namespace {

enum : UINT { kTemplate = 1278, kClose = 9307, kBackground = 10125 };
constexpr UINT_PTR kTurn = 511323;
constexpr UINT kSpinner[] = {1279, 1280, 1281, 1283, 1284, 1285, 1286, 1287, 1288, 1289, 1290, 1291};
constexpr int kFrames = std::size(kSpinner);

}  // namespace

BEGIN_MESSAGE_MAP(CWaitingPackDlg, CDialog)
  ON_WM_TIMER()
  ON_WM_PAINT()
  ON_MESSAGE(DM_GETDEFID, &CWaitingPackDlg::OnGetDefId)
  ON_COMMAND(kClose, &CWaitingPackDlg::OnCancel)
END_MESSAGE_MAP()

CWaitingPackDlg::CWaitingPackDlg(CWnd* parent)
    : CDialog(kTemplate, parent), m_background(LoadModulePicture(kBackground)) {}

bool CWaitingPackDlg::Run(HANDLE worker) {
  m_worker = worker;
  // `End` closes with IDOK, which gives true here; cancelling gives false.
  return DoModal() != IDCANCEL;
}

BOOL CWaitingPackDlg::OnInitDialog() {
  CDialog::OnInitDialog();
  const int width = m_background.GetWidth(), height = m_background.GetHeight();
  SetWindowPos(nullptr, 0, 0, width, height, SWP_NOMOVE | SWP_NOZORDER);
  // The system owns the region after this call, so it is not deleted here. The region leaves out
  // its right and bottom edges, hence the + 1.
  SetWindowRgn(CreateRoundRectRgn(0, 0, width + 1, height + 1, 20, 20), FALSE);
  CenterWindow();
  m_closeButton.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(width - 32, 8, width - 10, 25), this, kClose);
  m_closeButton.SetImages(7848, 7849, 7849);
  SetTimer(kTurn, 200);
  // Comes last, because the worker may call `End` as soon as it runs, and that needs the window.
  if (m_worker) ResumeThread(m_worker);
  return TRUE;
}

void CWaitingPackDlg::OnTimer(UINT_PTR) {
  m_frame = (m_frame + 1) % kFrames;
  // No erasing is needed: the window has the size of the background picture, which `OnPaint` draws
  // first, into a buffer.
  Invalidate(FALSE);
}

void CWaitingPackDlg::OnPaint() {
  CPaintDC target(this);
  CRect client;
  GetClientRect(client);
  controls::CMemDC dc(&target, &client);
  m_background.Draw(dc, 0, 0);

  const CImage spinner = LoadModulePicture(kSpinner[m_frame]);
  const int top = (client.Height() - spinner.GetHeight()) / 2 + 35;
  spinner.Draw(dc, (client.Width() - spinner.GetWidth()) / 2, top);

  CString text = L"主题文件正在生成,请稍后";
  // Frame 0 has no dots and frame 11 has eleven; then the text starts over together with the
  // spinner.
  for (int i = 0; i < m_frame; ++i) text += L". ";
  CFont* font = controls::GetSharedFont(22, FW_NORMAL, L"华文细黑");
  // The line is 22 high, like the font, and ends 25 above the spinner.
  const CRect place(35, top - 25 - 22, client.right - 35, top - 25);
  controls::DrawCaption(&dc, text, font, RGB(43, 49, 87), place, DT_CENTER | DT_WORDBREAK);
}

}  // namespace morvane
