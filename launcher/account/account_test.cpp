// The web account, without the main window around it.
#include <gtest/gtest.h>

#include "controls/online/cookies_operator.h"
#include "controls/online/testing/web_service.h"
#include "controls/testing/dialogs.h"
#include "controls/util/settings.h"
#include "launcher/account/account_binding.h"
#include "launcher/account/login_dlg.h"
#include "launcher/base/commands.h"
#include "platform/base/clock.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

using namespace tavrix;

namespace {

constexpr int kName = 1001, kPassword = 1002;

// Handles the account's messages like the main window.
struct Frame : controls::TestHost {
  Frame() { account.Create(); }
  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    if (message == WM_ACCOUNT_LOGIN_RESULT) account.OnLoginResult(reinterpret_cast<const wchar_t*>(wParam));
    return TestHost::WindowProc(message, wParam, lParam);
  }
  AccountBinding account{*this};
};

struct Account : controls::DialogTest {
  Account() {
    folder.Write(L"Ostrele.ini", "[url]\nInternetCheck=" + ToUtf8(server.GetAddress()) + "\n" +
                                     controls::WebService::GetSettings(server));
  }
  ~Account() override { controls::CCookiesOperator::ClearCookies(); }

  int Count(const std::string& path) const {
    const auto requests = server.GetRequests();
    return static_cast<int>(std::ranges::count(requests, path, &StandInServer::Request::path));
  }

  // What the user sees.
  static bool Shows(const wchar_t* window) { return GetPluginByName(GetActiveWindow(), window) != nullptr; }
  static CString HintText() { return GetPluginText(GetPluginByName(GetActiveWindow(), L"message_text_static")); }
  Account& Login(const CString& password) {
    user.When([] { return Shows(L"login_dialog"); },
              [=] {
                const HWND dialog = GetActiveWindow();
                SetWindowText(GetDlgItem(dialog, kName), L"xiaoyu");
                SetWindowText(GetDlgItem(dialog, kPassword), password);
                PressKey(VK_RETURN);
              });
    return *this;
  }
  Account& Expect(const wchar_t* hint) {
    user.When([] { return Shows(L"message_hint_dialog"); }, [=] { EXPECT_EQ(HintText(), hint); });
    return *this;
  }

  TestFolder folder;
  ProgramFolder program{folder.GetPath()};
  controls::WebService service;
  StandInServer server{{}, std::ref(service)};
  Frame frame;
  AccountBinding& account = frame.account;
};

const CString kRight = FromUtf8(controls::WebService::kPassword);

}  // namespace

TEST_F(Account, ANewTryKeepsWhatWasTyped) {
  Login(L"wrong").Expect(L"用户名或密码不正确");
  user.When([] { return Shows(L"login_dialog"); },
            [] {
              const HWND dialog = GetActiveWindow();
              EXPECT_EQ(GetWindowText(GetDlgItem(dialog, kName)), L"xiaoyu");
              EXPECT_EQ(GetWindowText(GetDlgItem(dialog, kPassword)), L"wrong");
            });
  Login(kRight).Expect(L"账号绑定成功");
  CLoginDlg dialog(&main);
  EXPECT_EQ(dialog.DoModal(), IDOK);
  EXPECT_EQ(dialog.GetAccount().password, kRight);
}

TEST_F(Account, WithoutAServerThereIsNoLogin) {
  controls::CFileOperate::WriteIniFileInfo(L"url", L"LoginUrl", L"");
  user.When(controls::FindMessageBox, [] {
    EXPECT_EQ(controls::GetMessageText(controls::FindMessageBox()), L"还没有设置服务器\n");
    PressKey(VK_RETURN);
  });
  account.OnAccountButton();
  EXPECT_FALSE(account.IsBound());
}

TEST_F(Account, WithoutAnAddressTheMessageIsANetworkError) {
  controls::CFileOperate::WriteIniFileInfo(L"url", L"LoginUrl", L"");
  Login(kRight).Expect(L"网络异常，请检查网络");
  user.When([] { return Shows(L"login_dialog"); }, [] { PressKey(VK_ESCAPE); });
  EXPECT_EQ(CLoginDlg(&main).DoModal(), IDCANCEL);
}

TEST_F(Account, AnEndedLoginShowsNoHint) {
  service.isSilent = true;
  Login(kRight);
  DWORD closed = 0;
  user.When(controls::IsWaiting, [&] { CloseByDesktop(GetActiveWindow()), closed = GetTickCount(); })
      .When([] { return Shows(L"login_dialog"); },
            [&] {
              EXPECT_LT(GetTickCount() - closed, kAtOnce);
              PressKey(VK_ESCAPE);
            });
  EXPECT_EQ(CLoginDlg(&main).DoModal(), IDCANCEL);
}

// No message may open: it would stay open for ever.
TEST_F(Account, ASilentServerCanBeLeftWithoutAMessage) {
  service.isSilent = true;
  for (const bool isBound : {false, true}) {
    account.OnLoginResult(isBound ? L"xiaoyu" : L"");
    user.When(controls::IsWaiting, [] { CloseByDesktop(GetActiveWindow()); });
    isBound ? account.OnUnbind() : account.OnAccountButton();
    EXPECT_EQ(account.IsBound(), isBound);
  }
}

TEST_F(Account, IsBoundAndUnbound) {
  Login(kRight);
  account.OnAccountButton();
  EXPECT_TRUE(account.IsBound());
  EXPECT_EQ(LoadSavedAccount().user, L"xiaoyu");
  EXPECT_EQ(LoadSavedAccount().password, kRight);
  for (const CString& file : folder.GetNames()) EXPECT_EQ(folder.Read(file).find("a&b"), std::string::npos);

  server.End();
  user.When(controls::FindMessageBox, [] {
    EXPECT_EQ(controls::GetMessageText(controls::FindMessageBox()), L"网络异常，无法解除绑定\n");
    PressKey(VK_RETURN);
  });
  account.OnUnbind();
  EXPECT_TRUE(account.IsBound());
  server.Start();
  account.OnUnbind();
  EXPECT_FALSE(account.IsBound());
  EXPECT_FALSE(LoadSavedAccount().IsComplete());
}

TEST_F(Account, ACancelledSwitchKeepsTheOldAccount) {
  SaveAccount({L"xiaoyu", kRight});
  account.OnLoginResult(L"xiaoyu");
  user.When([] { return Shows(L"login_dialog"); }, [] { PressKey(VK_ESCAPE); });
  account.OnSwitch();
  EXPECT_EQ(Count("/logout"), 1);
  EXPECT_TRUE(PumpUntil([&] { return account.IsBound(); }));

  user.When([] { return Shows(L"login_dialog"); }, [this] { service.isSilent = true, PressKey(VK_ESCAPE); });
  account.OnSwitch();
  EXPECT_TRUE(PumpUntil([&] { return Count("/login") == 2; }));
  const DWORD start = GetTickCount();
  account.End();
  LogOutAtEnd();
  EXPECT_LT(GetTickCount() - start, 1900u) << "there is nobody to log out";
}

TEST_F(Account, TheEndWaitsTwoSecondsAtMost) {
  account.OnLoginResult(L"xiaoyu");
  service.isSilent = true;
  const DWORD start = GetTickCount();
  account.End();
  EXPECT_EQ(Count("/logout"), 0) << "whoever starts the suite again at once has to wait";
  LogOutAtEnd();
  EXPECT_GE(GetTickCount() - start, 1900u);
  EXPECT_LT(GetTickCount() - start, 2000 + kAtOnce);
  EXPECT_EQ(Count("/logout"), 1);
}

TEST_F(Account, DamagedValuesBindNoAccount) {
  SaveAccount({L"小雨", L"12345678"});
  EXPECT_EQ(LoadSavedAccount().user, L"小雨");
  EXPECT_EQ(LoadSavedAccount().password, L"12345678");
  folder.Write(L"account.key", "ABCDEFGH");  // another key
  EXPECT_FALSE(LoadSavedAccount().IsComplete());
  for (const wchar_t* value : {L"", L"ab", L"夜夜", L"ab4a4910495eacb"}) {
    controls::CFileOperate::WriteIniFileInfo(L"autoLogin", L"UserName", value);
    EXPECT_FALSE(LoadSavedAccount().IsComplete()) << ToUtf8(value);
  }
}
