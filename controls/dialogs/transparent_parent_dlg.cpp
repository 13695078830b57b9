/*
 * Dims the main window and keeps a second window in front of it. When the shade is shown, it first
 * takes the place of the main window and then centres and shows the window of the derived class;
 * later it passes any activation on to that window.
 */
#include "controls/dialogs/transparent_parent_dlg.h"

#include "controls/base/library.h"
#include "platform/classes/app.h"

namespace controls {

IMPLEMENT_DYNAMIC(CTransparentParentDlg, CDialog)

BEGIN_MESSAGE_MAP(CTransparentParentDlg, CDialog)
  ON_WM_SHOWWINDOW()
  ON_WM_ACTIVATE()
  ON_WM_PAINT()
END_MESSAGE_MAP()

namespace {
constexpr BYTE kShade = 100;  // alpha, up to 255
}

bool CTransparentParentDlg::GetTemplate(DialogTemplate& dialog) const {
  constexpr UINT kEmptyPopup = 8262;
  return ReadLibraryDialog(MAKEINTRESOURCE(kEmptyPopup), dialog);
}

BOOL CTransparentParentDlg::OnInitDialog() {
  // SetLayeredWindowAttributes fails without this style, so it must come first.
  ModifyStyleEx(0, WS_EX_LAYERED);
  SetDark(true);
  return CDialog::OnInitDialog();
}

void CTransparentParentDlg::SetDark(bool dark) {
  // 100 of 255 is about 39% black; 0 makes the shade invisible but leaves it open.
  SetLayeredWindowAttributes(0, dark ? kShade : 0, LWA_ALPHA);
}

void CTransparentParentDlg::OnShowWindow(BOOL show, UINT) {
  if (!show) return;
  CWnd* main = AfxGetMainWnd();
  if (main) {
    CRect covered;
    main->GetWindowRect(covered);
    MoveWindow(covered);
  } else {
    CenterWindow();
  }
  GetWindowOnShade()->CenterWindow(main);
  GetWindowOnShade()->ShowWindow(SW_SHOW);
}

// The shade never stays active: it activates the dialog on it, or what that dialog has opened.
void CTransparentParentDlg::OnActivate(UINT state, CWnd*, BOOL) {
  // A hidden dialog cannot take over, as when the shade is activated before OnShowWindow has shown
  // it.
  if (state != WA_INACTIVE && GetWindowOnShade()->IsWindowVisible())
    GetWindowOnShade()->GetLastActivePopup()->SetActiveWindow();
}

void CTransparentParentDlg::OnPaint() {
  CPaintDC dc(this);
  CRect client;
  GetClientRect(client);
  dc.FillSolidRect(client, RGB(0, 0, 0));
}

}  // namespace controls
