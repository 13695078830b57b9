#include "controls/online/login_controller.h"

#include <gtest/gtest.h>

#include "controls/online/cookies_operator.h"
#include "platform/net/testing/stand_in_server.h"

namespace controls {
namespace {

struct LoginController : testing::Test {
  StandInServer::Reply reply;
  StandInServer server{{}, [this](const auto&) { return reply; }};
  const CLoginController controller{};

  LoginResult Login(const CString& password = L"secret") {
    return controller.Login(server.GetAddress() + L"/login?a=1", L"xiaoyu", password);
  }
  static CString Cookies() {
    HttpRequest request;
    CCookiesOperator::SetCookies(request);
    return request.cookies;
  }
  ~LoginController() override { CCookiesOperator::ClearCookies(); }
};

TEST_F(LoginController, OnlyAValidReplyLogsIn) {
  const char* const session = "Set-Cookie: SESS=1; path=/\r\n";
  const struct {
    int status;
    const char* body;
    LoginResult result;
    const char* headers = "";
  } cases[] = {
      {200, R"({"loginstate":0})", kLoginRefused},
      {200, R"({"loginstate":0} ?q=user/regemail)", kLoginRefused},
      {200, "/index.php?q=user/regemail ?q=user/reactive", kLoginNeedsRegistration},
      {200, "/index.php?q=user/reactive", kLoginNeedsActivation},
      {200, R"({"loginstate":1})", kLoginDone},
      {200, "12345678901234", kLoginDone},
      {200, "\n<html>Welcome back</html>", kLoginDone, session},
      {200, "\n<html>Room number?</html>", kLoginNetworkError},
      {200, "yes", kLoginNetworkError},
      {200, "", kLoginNetworkError},
      {404, "<html>There is no such page</html>", kLoginNetworkError},
      {500, R"({"loginstate":1})", kLoginNetworkError},
  };
  for (const auto& c : cases) {
    reply = {.status = c.status, .body = c.body, .headers = c.headers};
    EXPECT_EQ(Login(), c.result) << c.body;
  }
}

TEST_F(LoginController, ThePasswordArrivesAsItWasTyped) {
  Login(L"a&b=c+d%夜 #\t");
  ASSERT_EQ(server.GetRequests().size(), 1u);
  EXPECT_EQ(server.GetRequests()[0].path, "/login?a=1");
  EXPECT_EQ(server.GetRequests()[0].body, "login_user_acc=xiaoyu&login_user_pass=a%26b%3Dc%2Bd%25夜 #%09");
}

TEST_F(LoginController, SendsNothingWithoutAllTexts) {
  EXPECT_EQ(Login(L""), kLoginRefused);
  EXPECT_EQ(controller.Login(L"", L"xiaoyu", L"secret"), kLoginRefused);
  EXPECT_EQ(controller.Login(server.GetAddress(), L"xiaoyu", L"secret"), kLoginNetworkError) << "without a path";
  EXPECT_FALSE(controller.Logout(L""));
  EXPECT_TRUE(server.GetRequests().empty());
}

TEST_F(LoginController, TheSessionLastsUntilTheServerHasLoggedOut) {
  reply = {.body = R"({"loginstate":0})", .headers = "Set-Cookie: SESS=first; path=/\r\n"};
  Login();
  reply = {.body = R"({"loginstate":1})", .headers = "Set-Cookie: SESS=second; path=/\r\n"};
  Login();
  EXPECT_EQ(Cookies(), L"SESS=second");

  const CString logout = server.GetAddress() + L"/logout";
  server.End();
  EXPECT_FALSE(controller.Logout(logout));
  EXPECT_EQ(Cookies(), L"SESS=second");
  server.Start();
  EXPECT_TRUE(controller.Logout(logout));
  EXPECT_EQ(Cookies(), L"");
  const auto request = server.GetRequests().back();
  EXPECT_EQ(request.path, "/logout");
  EXPECT_EQ(request.headers.find("Cookie"), std::string::npos);
}

}  // namespace
}  // namespace controls
