/*
 * Flashes a frame around a modal pop-up after a click beside it. PreTranslateMessage turns the
 * system timer message of this window into WM_CLICKOUT, whose handler starts a timer of its own.
 * The timer then draws and wipes the frame in turn, with tick_ as both the step counter and the
 * sign that a flash is running.
 */
#include "controls/dialogs/shinning_dlg.h"

#include "controls/base/look_config.h"
#include "controls/base/messages.h"

namespace controls {

IMPLEMENT_DYNAMIC(CShinningDlg, CDialog)

BEGIN_MESSAGE_MAP(CShinningDlg, CDialog)
  ON_MESSAGE(WM_CLICKOUT, &CShinningDlg::OnClickOut)
  ON_WM_PAINT()
  ON_WM_TIMER()
  ON_WM_KILLFOCUS()
END_MESSAGE_MAP()

namespace {
constexpr UINT kEmptyPopup = 6002;
constexpr UINT_PTR kFlash = 1;
constexpr int kFrames = 4;  // the frame appears this often, for one tick each
}  // namespace

CShinningDlg::CShinningDlg(CWnd* parent) : CShinningDlg(kEmptyPopup, parent) {}

BOOL CShinningDlg::PreTranslateMessage(MSG* message) {
  if (message->message == WM_SYSTIMER && message->hwnd == m_hWnd)
    SendMessage(WM_CLICKOUT, message->wParam, message->lParam);
  return CDialog::PreTranslateMessage(message);
}

LRESULT CShinningDlg::OnClickOut(WPARAM, LPARAM) {
  // System timer messages that arrive during a flash neither restart nor prolong it.
  if (tick_) return 0;
  tick_ = 1;
  SetTimer(kFlash, 100);
  return 0;
}

void CShinningDlg::OnTimer(UINT_PTR id) {
  if (id != kFlash || !tick_) return CDialog::OnTimer(id);
  // Odd ticks 1, 3, 5 and 7 draw the frame, even ones wipe it, and tick 8 stops the flash.
  if (tick_ > 2 * kFrames - 1) return StopFlash();
  tick_++ % 2 ? DrawFrame() : Invalidate();
}

void CShinningDlg::OnKillFocus(CWnd* next) {
  CDialog::OnKillFocus(next);
  if (tick_) StopFlash();
}

void CShinningDlg::StopFlash() {
  tick_ = 0;
  KillTimer(kFlash);
  Invalidate();
}

// The frame follows the shape of the window.
void CShinningDlg::DrawFrame() {
  CRect client;
  GetClientRect(client);
  CRgn shape;
  shape.CreateRectRgnIndirect(client);
  // This fails for a window without a region, and the client rectangle then stays the shape.
  GetWindowRgn(shape);
  const CBrush colour(ParseRGBString(CConfigParser::GetThemePtr()->GetShinningDlgInfo().strShinningColor));
  CDC* dc = GetDC();
  dc->FrameRgn(&shape, &colour, 1, 1);
  ReleaseDC(dc);
}

void CShinningDlg::OnPaint() {
  // BeginPaint in the constructor sends WM_ERASEBKGND, where derived classes draw, and validates
  // the window, so that WM_PAINT does not come again at once.
  CPaintDC dc(this);
}

}  // namespace controls
