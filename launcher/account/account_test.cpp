// The web account, without the main window around it.
#include <gtest/gtest.h>

#include "controls/online/cookies_operator.h"
#include "controls/testing/dialogs.h"
#include "controls/util/settings.h"
#include "launcher/account/account_binding.h"
#include "launcher/account/login_dlg.h"
#include "launcher/base/commands.h"
#include "platform/base/clock.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

using namespace tavrix;

namespace {

constexpr int kName = 1001, kPassword = 1002;

// As the main window does.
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
    for (const wchar_t* key : {L"InternetCheck", L"LoginUrl", L"LogoutUrl"})
      controls::CFileOperate::WriteIniFileInfo(L"url", key, server.GetAddress() + L"/" + key);
  }
  ~Account() override { controls::CCookiesOperator::ClearCookies(); }

  std::optional<StandInServer::Reply> Answer(const StandInServer::Request& request) const {
    if (isSilent) return StandInServer::Reply{.manner = StandInServer::kSilent};
    if (request.path != "/LoginUrl") return StandInServer::Reply{.body = "ok"};
    const bool right = request.body == "login_user_acc=xiaoyu&login_user_pass=a%26b%3Dc%2Bd%25夜";
    return StandInServer::Reply{.body = right ? R"({"loginstate":1})" : R"({"loginstate":0})",
                                .headers = "Set-Cookie: SESS=1; path=/\r\n"};
  }
  int Count(const std::string& path) const {
    const auto requests = server.GetRequests();
    return static_cast<int>(std::ranges::count(requests, path, &StandInServer::Request::path));
  }

  // What the person sees.
  static bool Shows(const wchar_t* window) { return GetPluginByName(GetActiveWindow(), window) != nullptr; }
  static CString HintText() { return GetPluginText(GetPluginByName(GetActiveWindow(), L"message_text_static")); }
  Account& Login(const CString& password) {
    person.When([] { return Shows(L"login_dialog"); },
                [=] {
                  const HWND dialog = GetActiveWindow();
                  SetWindowText(GetDlgItem(dialog, kName), L"xiaoyu");
                  SetWindowText(GetDlgItem(dialog, kPassword), password);
                  PressKey(VK_RETURN);
                });
    return *this;
  }
  Account& Expect(const wchar_t* hint) {
    person.When([] { return Shows(L"message_hint_dialog"); }, [=] { EXPECT_EQ(HintText(), hint); });
    return *this;
  }

  std::atomic<bool> isSilent = false;
  TestFolder folder;
  ProgramFolder program{folder.GetPath()};
  StandInServer server{{}, [this](const auto& request) { return Answer(request); }};
  Frame frame;
  AccountBinding& account = frame.account;
};

const CString kRight = L"a&b=c+d%夜";

}  // namespace

TEST_F(Account, ANewTryKeepsWhatWasTyped) {
  Login(L"wrong").Expect(L"用户名或密码不正确");
  person.When([] { return Shows(L"login_dialog"); },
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

TEST_F(Account, WithoutAnAddressTheNetworkIsBlamed) {
  controls::CFileOperate::WriteIniFileInfo(L"url", L"LoginUrl", L"");
  Login(kRight).Expect(L"网络异常，请检查网络");
  person.When([] { return Shows(L"login_dialog"); }, [] { PressKey(VK_ESCAPE); });
  EXPECT_EQ(CLoginDlg(&main).DoModal(), IDCANCEL);
}

TEST_F(Account, AnEndedLoginShowsNoHint) {
  isSilent = true;
  Login(kRight);
  DWORD closed = 0;
  constexpr int kWaitingText = 8280;
  person
      .When([] { return GetDlgItem(GetActiveWindow(), kWaitingText) != nullptr; },
            [&] { CloseByDesktop(GetActiveWindow()), closed = GetTickCount(); })
      .When([] { return Shows(L"login_dialog"); },
            [&] {
              EXPECT_LT(GetTickCount() - closed, 300u);
              PressKey(VK_ESCAPE);
            });
  EXPECT_EQ(CLoginDlg(&main).DoModal(), IDCANCEL);
}

TEST_F(Account, IsBoundAndUnbound) {
  Login(kRight);
  account.OnAccountButton();
  EXPECT_TRUE(account.IsBound());
  EXPECT_EQ(LoadSavedAccount().user, L"xiaoyu");
  EXPECT_EQ(LoadSavedAccount().password, kRight);
  for (const CString& file : folder.GetNames()) EXPECT_EQ(folder.Read(file).find("a&b"), std::string::npos);

  server.End();
  person.When(controls::FindMessageBox, [] {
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

TEST_F(Account, ACancelledSwitchBringsTheFormerOneBack) {
  SaveAccount({L"xiaoyu", kRight});
  account.OnLoginResult(L"xiaoyu");
  person.When([] { return Shows(L"login_dialog"); }, [] { PressKey(VK_ESCAPE); });
  account.OnSwitch();
  EXPECT_EQ(Count("/LogoutUrl"), 1);
  EXPECT_TRUE(PumpUntil([&] { return account.IsBound(); }));

  person.When([] { return Shows(L"login_dialog"); }, [this] { isSilent = true, PressKey(VK_ESCAPE); });
  account.OnSwitch();
  EXPECT_TRUE(PumpUntil([&] { return Count("/LoginUrl") == 2; }));
  const DWORD start = GetTickCount();
  account.End();
  EXPECT_LT(GetTickCount() - start, 500u);
}

TEST_F(Account, TheEndWaitsTwoSecondsAtMost) {
  account.OnLoginResult(L"xiaoyu");
  isSilent = true;
  const DWORD start = GetTickCount();
  account.End();
  EXPECT_GE(GetTickCount() - start, 1900u);
  EXPECT_LT(GetTickCount() - start, 3000u);
  EXPECT_EQ(Count("/LogoutUrl"), 1);
}

TEST_F(Account, DamagedValuesBindNobody) {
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
