#include "launcher/popups/warning_dlgs.h"

#include "controls/base/skin.h"
#include "launcher/base/commands.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/classes/app.h"

namespace tavrix {

BEGIN_MESSAGE_MAP(CWarnDlg, CDialog)
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CWarnDlg::OnDirectUiNotify)
END_MESSAGE_MAP()

CWarnDlg::CWarnDlg(const wchar_t* window, CWnd* parent, const wchar_t* element, const CString& text)
    : CDialog(kWarnDialog, parent), window_(window), element_(element), text_(text) {}

BOOL CWarnDlg::OnInitDialog() {
  CDialog::OnInitDialog();
  // Without its skin the window has no buttons.
  if (!WindowManager_Attach(controls::CLoadSkarda::m_pWinManager, m_hWnd, window_)) return EndDialog(IDCANCEL), FALSE;
  if (*element_) SetPluginText(GetPluginByName(m_hWnd, element_), text_);
  CenterWindow();
  return FALSE;
}

LRESULT CWarnDlg::OnDirectUiNotify(WPARAM element, LPARAM event) {
  static constexpr duAnswer<CWarnDlg> answers[] = {
      {L"confirm_button", DU_CLICK, &CWarnDlg::OnConfirm},
      {L"cancel_button", DU_CLICK, &CWarnDlg::OnRefuse},
      {L"close_button", DU_CLICK, &CWarnDlg::OnRefuse},
  };
  return AnswerNotification(*this, answers, std::size(answers), element, event);
}

CDllUpdateWarnDlg::CDllUpdateWarnDlg(bool isInstall, CWnd* parent)
    : CWarnDlg(L"dll_update_warn_dialog", parent, L"dialog_context",
               LoadAppString(isInstall ? kInstallNeedsSuite : kUpgradeNeedsSuite)) {}

void CDllUpdateWarnDlg::OnOK() {
  CWarnDlg::OnOK();
  AfxGetMainWnd()->PostMessage(WM_START_SUITE_UPDATE);
}

CChangeModelWarnDlg::CChangeModelWarnDlg(CWnd* parent, const CString& model)
    : CWarnDlg(L"change_model_warn_dialog", parent, L"dialog_caption", model) {}

CAutoUpdateForDllFailDlg::CAutoUpdateForDllFailDlg(CWnd* parent) : CWarnDlg(L"update_fail_model_warn_dialog", parent) {}

}  // namespace tavrix
