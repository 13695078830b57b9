#include "launcher/account/account_binding.h"

#include <utility>

#include "controls/dialogs/zolt_message_box.h"
#include "controls/online/exchange.h"
#include "controls/online/login_controller.h"
#include "launcher/account/login_dlg.h"
#include "launcher/account/online_check.h"
#include "launcher/base/commands.h"
#include "launcher/base/program.h"
#include "launcher/base/resource.h"
#include "platform/classes/message_box.h"
#include "platform/thread/thread.h"

using namespace controls;

namespace tavrix {
namespace {

constexpr int kRightOfButton = 139, kTextHeight = 18, kMenuWidth = 80;
constexpr std::chrono::seconds kLongestEnd(2);

bool isLogOutDue = false;  // the main window was closed while an account was bound

bool LogoutWebAccount(const TransferControl& control = {}, TimeLimits limits = {}) {
  return CLoginController().Logout(GetServiceAddress(L"LogoutUrl"), control, limits);
}

}  // namespace

// Binds the saved account again in the background. Sends the result to the main window.
class AccountBinding::AutoLogin {
 public:
  explicit AutoLogin(HWND frame)
      : worker_(CreateThread([this, frame] {
          const WebAccount saved = LoadSavedAccount();
          const bool done = saved.IsComplete() && CLoginController().Login(GetServiceAddress(L"LoginUrl"), saved.user,
                                                                           saved.password, control_) == kLoginDone;
          SendMessage(frame, WM_ACCOUNT_LOGIN_RESULT, reinterpret_cast<WPARAM>(done ? saved.user.GetString() : L""));
        })) {}
  ~AutoLogin() {
    control_.Stop();
    WaitForSingleObject(worker_, INFINITE);  // the wait lets the worker's message through
    CloseHandle(worker_);
  }

 private:
  TransferControl control_;
  const HANDLE worker_;
};

AccountBinding::AccountBinding(CWnd& frame) : frame_(frame) {}
AccountBinding::~AccountBinding() = default;

// --- Button and menu

void AccountBinding::Create() {
  button_.Create(L"", WS_CHILD | WS_VISIBLE | BS_OWNERDRAW, CRect(), &frame_, kCommandAccount);
  CMenuWnd* const menu = menu_.CreateMenu(&frame_, nullptr, kMenuWidth);
  const std::pair<UINT, UINT> items[] = {{kTextUnbindAccount, kCommandUnbindAccount},
                                         {kTextSwitchAccount, kCommandSwitchAccount},
                                         {kCommandUpload, kCommandUpload},
                                         {kCommandMyThemes, kCommandMyThemes}};
  int position = 0;
  for (const auto& [text, command] : items) menu->AddItem(position++, LoadAppString(text), command);
}

void AccountBinding::Place(int right) {
  button_.SetWndRectInParent(CRect(right - kRightOfButton, 0, right - kRightOfButton, 0));
  ShowAccount(user_);
}

void AccountBinding::ShowAccount(const CString& user) {
  user_ = user;
  button_.SetDrawText(user.IsEmpty() ? LoadAppString(kTextBindAccount) : user, kTextHeight, !user.IsEmpty());
}

void AccountBinding::OnAccountButton() {
  if (!isBound_) {
    if (GetServiceAddress(L"LoginUrl").IsEmpty())
      ZoltMessageBox(LoadAppString(kNoServer), LoadAppString(kMessageTitle), MB_OK);
    else if (CheckOnline(&frame_))
      BindAccount();
    return;
  }
  CRect button;
  button_.GetWindowRect(&button);
  menu_.DisplayMenu(button);
}

// --- Binding

bool AccountBinding::BindAccount() {
  autoLogin_.reset();
  CLoginDlg dialog(&frame_);
  if (dialog.DoModal() != IDOK) return false;
  isBound_ = true;
  ShowAccount(dialog.GetAccount().user);
  SaveAccount(dialog.GetAccount());
  return true;
}

bool AccountBinding::UnbindAccount(bool switching) {
  if (!isBound_) return true;
  bool done = false;
  if (!RunExchange(&frame_, [&](const TransferControl& control) { done = LogoutWebAccount(control); })) return false;
  if (!done) {
    ZoltMessageBox(LoadAppString(switching ? kCannotSwitch : kCannotUnbind), LoadAppString(kMessageTitle), MB_OK);
    return false;
  }
  isBound_ = false;
  if (switching) return true;
  ShowAccount(L"");
  ClearSavedAccount();
  return true;
}

void AccountBinding::OnSwitch() {
  if (UnbindAccount(true) && !BindAccount()) autoLogin_ = std::make_unique<AutoLogin>(frame_);
}

void AccountBinding::OnLoginResult(const CString& user) {
  isBound_ = !user.IsEmpty();
  ShowAccount(user);
}

void AccountBinding::End() {
  autoLogin_.reset();
  isLogOutDue = isBound_;
}

void LogOutAtEnd() {
  if (std::exchange(isLogOutDue, false)) LogoutWebAccount({}, {kLongestEnd, kLongestEnd, kLongestEnd});
}

}  // namespace tavrix
