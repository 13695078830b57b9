#include "launcher/frame/about_dlg.h"

#include "controls/util/settings.h"
#include "launcher/base/commands.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"

namespace tavrix {

CAboutDlg::CAboutDlg() : CTitledDialog(kAboutDialog) {}

BOOL CAboutDlg::OnInitDialog() {
  CTitledDialog::OnInitDialog();
  SetWindowText(LoadAppString(kCommandAbout));
  SetDlgItemText(kAboutProduct, LoadAppString(kProductName) + L" " + controls::CModuleInfo().GetVersion());
  SetDlgItemText(kAboutRights, LoadAppString(kRights));
  return TRUE;
}

}  // namespace tavrix
