/*
 * Shows both versions and the notes, and stores each click on the check box in AutoUpdate at once,
 * whichever way the dialog is closed later.
 */
#include "launcher/update/suit_update_dlg.h"

#include "controls/util/settings.h"
#include "launcher/base/resource.h"

namespace tavrix {

BEGIN_MESSAGE_MAP(CSuitUpdateDlg, CTitledDialog)
  ON_COMMAND(kDoNotRemind, &CSuitUpdateDlg::OnDoNotRemind)
END_MESSAGE_MAP()

CSuitUpdateDlg::CSuitUpdateDlg(const CString& current, const NewVersion& found, bool isAtStart)
    : CTitledDialog(kSuiteUpdateDialog), current_(current), found_(found), isAtStart_(isAtStart) {}

BOOL CSuitUpdateDlg::OnInitDialog() {
  CTitledDialog::OnInitDialog();
  if (!isAtStart_) GetDlgItem(kDoNotRemind)->ShowWindow(SW_HIDE);
  CString notes = found_.notes;
  // Going through "\n" first keeps an existing "\r\n" from becoming "\r\r\n".
  notes.Replace(L"\r\n", L"\n");
  notes.Replace(L"\n", L"\r\n");
  SetDlgItemText(kCurrentVersion, current_);
  SetDlgItemText(kFoundVersion, found_.version);
  SetDlgItemText(kFoundNotes, notes);
  GetDlgItem(IDOK)->SetFocus();
  // FALSE keeps the focus on the OK button; after TRUE, Windows would choose the control.
  return FALSE;
}

void CSuitUpdateDlg::OnDoNotRemind() {
  controls::CFileOperate::WriteIniFileInfo(L"Config", L"AutoUpdate", IsDlgButtonChecked(kDoNotRemind) ? L"0" : L"1");
}

}  // namespace tavrix
