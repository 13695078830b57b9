/*
 * Keeps the details of one screen and paints its common controls when the window asks for it.
 * Painting goes through a picture in the phone's full resolution, which is then shrunk to the
 * client area, so controls keep their phone coordinates.
 */
#include "model/morvane/pages/view/lock_preview.h"

#include "model/morvane/emulator/control_set_drawing.h"
#include "model/morvane/themedata/screen_manager.h"
#include "model/morvane/themedata/screen_vocabulary.h"
#include "platform/picture/image.h"

namespace morvane {

IMPLEMENT_DYNAMIC(CScreenLockSelectPreviewWnd, CWnd)

BEGIN_MESSAGE_MAP(CScreenLockSelectPreviewWnd, CWnd)
  ON_WM_PAINT()
END_MESSAGE_MAP()

void CScreenLockSelectPreviewWnd::SetScreen(const CString& screenId) {
  m_screen = CScreenManager::LoadScreenDetails(screenId);
  // Without a window there is nothing to invalidate; the screen is kept for the first paint.
  if (m_hWnd) Invalidate();
}

void CScreenLockSelectPreviewWnd::FreeScreen() {
  m_screen = {};
  if (m_hWnd) Invalidate();
}

void CScreenLockSelectPreviewWnd::OnPaint() {
  CPaintDC dc(this);
  const _screenResolution& phone = CScreenManager::GetResolutionList().GetCurrent();
  CImage picture;
  // The paint DC already exists here, so the update region is validated even if no picture can be
  // made.
  if (!picture.Create(_wtoi(phone.width), _wtoi(phone.height), 24)) return;
  const HDC canvas = picture.GetDC();
  SetStretchBltMode(canvas, HALFTONE);
  for (const CControlSet& set : m_screen.controlSets)
    if (set.kind == ControlSetKind::COMMON_CONTROL_SET) DrawControlSet(canvas, set, true, {});
  picture.ReleaseDC();

  CRect client;
  GetClientRect(client);
  dc.SetStretchBltMode(HALFTONE);
  picture.StretchBlt(dc, client);
}

}  // namespace morvane
