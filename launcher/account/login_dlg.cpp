#include "launcher/account/login_dlg.h"

#include <map>

#include "controls/base/caption.h"
#include "controls/base/skin.h"
#include "controls/dialogs/message_dialogs.h"
#include "controls/online/exchange.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/process/process.h"

using namespace controls;

namespace tavrix {
namespace {

constexpr UINT kName = 1001, kPassword = 1002;
constexpr COLORREF kFieldColour = RGB(245, 245, 245);  // the colour of the field's picture
constexpr int kHintTime = 1000;                        // ms

}  // namespace

BEGIN_MESSAGE_MAP(CLoginDlg, CDialog)
  ON_WM_CTLCOLOR()
  ON_MESSAGE(WM_DIRECTUI_NOTIFY, &CLoginDlg::OnDirectUiNotify)
  ON_CONTROL_RANGE(EN_SETFOCUS, kName, kPassword, &CLoginDlg::OnFieldFocus)
  ON_CONTROL_RANGE(EN_KILLFOCUS, kName, kPassword, &CLoginDlg::OnFieldLeft)
END_MESSAGE_MAP()

CLoginDlg::CLoginDlg(CWnd* parent) : CDialog(kLoginDialog, parent), registerAddress_(GetServiceAddress(L"RegistUrl")) {
  fieldBackground_.CreateSolidBrush(kFieldColour);
}

BOOL CLoginDlg::OnInitDialog() {
  CDialog::OnInitDialog();
  if (!WindowManager_Attach(CLoadSkarda::m_pWinManager, m_hWnd, L"login_dialog")) return EndDialog(IDCANCEL), FALSE;
  SetWindowText(LoadAppString(kTextBindAccount));
  CreateField(name_, kName, 0, L"login_name_edit");
  CreateField(password_, kPassword, ES_PASSWORD, L"login_password_edit");
  ShowPlugin(GetPluginByName(m_hWnd, L"login_bottom_tip"), !registerAddress_.IsEmpty());
  CenterWindow();
  name_.SetFocus();
  return FALSE;
}

// --- The fields

void CLoginDlg::CreateField(CEdit& edit, UINT id, DWORD style, const wchar_t* place) {
  edit.Create(WS_CHILD | WS_VISIBLE | WS_TABSTOP | ES_AUTOHSCROLL | style, CRect(), this, id);
  edit.SetFont(GetSharedFont(18));
  HostWindow(GetPluginByName(m_hWnd, place), edit);
}

void CLoginDlg::ShowFocus(UINT id, bool focused) {
  const wchar_t* const field = id == kName ? L"login_name_field" : L"login_password_field";
  SetPluginLook(GetPluginByName(m_hWnd, field), focused ? L"field-focus" : L"field");
}

HBRUSH CLoginDlg::OnCtlColor(CDC* dc, CWnd* control, UINT kind) {
  if (control != &name_ && control != &password_) return CDialog::OnCtlColor(dc, control, kind);
  dc->SetBkColor(kFieldColour);
  return fieldBackground_;
}

// --- Clicks

LRESULT CLoginDlg::OnDirectUiNotify(WPARAM element, LPARAM event) {
  static constexpr duAnswer<CLoginDlg> answers[] = {
      {L"login_button", DU_CLICK, &CLoginDlg::OnLoginClick},
      {L"login_dialog_close_button", DU_CLICK, &CLoginDlg::OnCloseClick},
      {L"login_bottom_tip_2", DU_CLICK, &CLoginDlg::OnRegister},
  };
  return AnswerNotification(*this, answers, std::size(answers), element, event);
}

LRESULT CLoginDlg::OnRegister(duPlugin*, uintptr_t, uintptr_t) {
  OpenWebAddress(registerAddress_,
                 [address = registerAddress_] { AfxMessageBox(L"无法打开浏览器，请手动打开注册网址：\n" + address); });
  return 0;
}

void CLoginDlg::OnLogin() {
  name_.GetWindowText(account_.user);
  password_.GetWindowText(account_.password);
  const CString address = GetServiceAddress(L"LoginUrl");
  LoginResult result = kLoginNetworkError;
  const auto login = [&](const TransferControl& control) {
    result = CLoginController().Login(address, account_.user, account_.password, control);
  };
  if (address.IsEmpty() || RunExchange(this, login, LoadAppString(kLoggingIn))) ShowLoginResult(result);
}

void CLoginDlg::ShowLoginResult(LoginResult result) {
  static const std::map<LoginResult, UINT> texts = {{kLoginNetworkError, kLoginOffline},
                                                    {kLoginRefused, kLoginIsWrong},
                                                    {kLoginNeedsRegistration, kLoginNeedsMail},
                                                    {kLoginNeedsActivation, kLoginActivationSent},
                                                    {kLoginDone, kLoginSucceeded}};
  const bool done = result == kLoginDone;
  if (done) EndDialog(IDOK);
  CMessageHintDialog hint(LoadAppString(texts.at(result)),
                          done ? L"message_hint_success_icon" : L"message_hint_failure_icon", this);
  hint.SetStopTime(kHintTime);
  hint.DoModal();
}

}  // namespace tavrix
