// A new user without a phone model, and the web account, with a server on this machine.
#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "model/model_list.h"
#include "platform/files/path.h"
#include "platform/files/settings.h"
#include "platform/net/testing/stand_in_server.h"
#include "tour/tour.h"

namespace fs = std::filesystem;

namespace {

// Places in the launcher's window, from its corner.
const CRect kPage(80, 130, 940, 660), kNext(800, 564, 970, 654), kName(700, 0, 892, 24);
const CPoint kClose(1006, 13), kCloseManager(991, 89), kAccount(875, 12);
enum AccountItem { kUnbind, kSwitch };
const std::string kPassword = "a&b=c+d%";

class OnlineWalk : public Tour {
 public:
  OnlineWalk() : Tour("online") {
    setenv("no_proxy", "127.0.0.1", 1);
    CopyProgramFolder();
    CModelListTable(Inner("/phoneList.db")).DeleteModel(L"morvane");
    for (const wchar_t* key : {L"InternetCheck", L"LoginUrl", L"LogoutUrl"})
      WritePrivateProfileString(L"url", key, server_.GetAddress() + L"/" + key, Inner("/Ostrele.ini"));
    StartWindowManager();
  }

  CString Inner(const std::string& name) const { return ToInnerPath(GetProgramFolder() + name); }
  CString Setting(const wchar_t* section, const wchar_t* key) const {
    wchar_t value[260];
    GetPrivateProfileString(section, key, L"", value, std::size(value), Inner("/Ostrele.ini"));
    return value;
  }
  CPoint On(CPoint place) const { return frame_.TopLeft() + place; }
  CRect On(CRect place) const { return place + frame_.TopLeft(); }

  void Open() {
    launcher_ = Start({"env", "SUITE_QUICK=1", GetProgramFolder() + "/Tavrix"});
    frame_ = WaitForWindow("Velmora");
  }
  void Close() {
    Click(On(kClose));
    WaitForGoodEnd(launcher_);
  }

  void WaitForPage(const wchar_t* name) const {
    WaitFor("the page", [&] { return CountColours(On(kPage)) > 5000; });
    Expect(Setting(L"Config", L"ReadIntroduce") == name, "it is the right page");
  }
  void ClickNext() const {
    Click(On(kNext.CenterPoint()));
    usleep(500'000);
  }

  int Count(const std::string& path) const {
    const auto requests = server_.GetRequests();
    return static_cast<int>(std::ranges::count(requests, path, &StandInServer::Request::path));
  }
  void LogIn(const std::string& password) const {
    const int before = Count("/LoginUrl");
    Type(password);
    PressKey("Return");
    WaitFor("the login", [&] { return Count("/LoginUrl") > before; });
    usleep(300'000);  // the hint stands for a second
  }
  void Bind() const {
    Click(On(kAccount));
    WaitForWindow("绑定账号");
    Type("xiaoyu");
    PressKey("Tab");
  }
  void WaitForEndOfLogin() const {
    WaitFor("the end of the login", [&] { return FindWindow("绑定账号").IsRectEmpty(); });
  }
  void Choose(AccountItem item) const {
    Click(On(kAccount));
    usleep(400'000);  // it unrolls
    Click(On(kAccount) + CPoint(0, 30 + 30 * item));
  }

  StandInServer server_{{}, [](const auto& request) {
                          const bool isRight = request.body == "login_user_acc=xiaoyu&login_user_pass=a%26b%3Dc%2Bd%25";
                          return StandInServer::Reply{.body = isRight ? R"({"loginstate":1})" : R"({"loginstate":0})",
                                                      .headers = "Set-Cookie: SESS=1; path=/\r\n"};
                        }};
  pid_t launcher_ = 0;
  CRect frame_;
};

// Whoever may read the program folder does not find it there.
void ExpectNowhere(const std::string& secret, const std::string& folder) {
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    std::ifstream in(entry.path(), std::ios::binary);
    const std::string bytes(std::istreambuf_iterator<char>(in), {});
    Tour::Expect(bytes.find(secret) == std::string::npos, "no password in " + entry.path().string());
  }
}

}  // namespace

TEST(Tour, Online) {
  OnlineWalk walk;

  walk.Step("introduction", [&] {
    walk.Open();
    walk.WaitForPage(L"");
    for (int i = 0; i < 2; ++i) {
      const auto before = walk.See(walk.On(kNext));
      Tour::WaitFor("the button's move", [&] { return walk.See(walk.On(kNext)) != before; });
    }
  });

  walk.Step("resumed", [&] {
    walk.ClickNext();
    walk.ClickNext();
    walk.Close();
    walk.Open();
    walk.WaitForPage(L"SettingPage");
  });

  walk.Step("its end", [&] {
    walk.ClickNext();
    walk.ClickNext();
    walk.WaitForWindow("组件管理");
    walk.WaitForWindow("无法连接服务器，请检查您的网络连接");
    walk.PressKey("Return");
    usleep(500'000);
    walk.Click(walk.On(kCloseManager));
    Tour::WaitFor("the end of the manager", [&] { return walk.FindWindow("组件管理").IsRectEmpty(); });
    walk.WaitForPage(L"SettingPage");
  });

  walk.Step("wrong password", [&] {
    walk.Bind();
    walk.LogIn("wrong");
    Tour::Expect(!walk.FindWindow("绑定账号").IsRectEmpty(), "the dialog is still there");
  });

  walk.Step("bound", [&] {
    sleep(2);
    walk.PressKey("ctrl+a");
    walk.LogIn(kPassword);
    walk.WaitForEndOfLogin();
    walk.MoveMouse(walk.On(kPage.CenterPoint()));
    sleep(2);  // the hint
    Tour::Expect(!walk.Setting(L"autoLogin", L"Password").IsEmpty(), "the account is kept");
    ExpectNowhere(kPassword, walk.GetProgramFolder());
  });
  const auto bound = walk.See(walk.On(kName));

  walk.Step("server gone", [&] {
    walk.server_.End();
    walk.Choose(kUnbind);
    walk.WaitForWindow("提示");
    walk.SavePicture(walk.GetFolder() + "/06 server gone, message.png");
    walk.PressKey("Return");
    walk.MoveMouse(walk.On(kPage.CenterPoint()));
    Tour::WaitFor("the name", [&] { return walk.See(walk.On(kName)) == bound; });
  });

  walk.Step("switch", [&] {
    walk.server_.Start();
    const int before = walk.Count("/LoginUrl");
    walk.Choose(kSwitch);
    walk.WaitForWindow("绑定账号");
    walk.PressKey("Escape");
    walk.MoveMouse(walk.On(kPage.CenterPoint()));
    Tour::WaitFor("a login by itself", [&] { return walk.Count("/LoginUrl") > before; });
    Tour::WaitFor("the name", [&] { return walk.See(walk.On(kName)) == bound; });
  });

  walk.Step("unbound", [&] {
    sleep(1);
    walk.Choose(kUnbind);
    Tour::WaitFor("the end of the account", [&] { return walk.Setting(L"autoLogin", L"Password").IsEmpty(); });
    Tour::Expect(walk.Setting(L"autoLogin", L"UserName").IsEmpty(), "the name is forgotten, too");
  });

  walk.Step("end", [&] {
    const int before = walk.Count("/LogoutUrl");
    walk.Bind();
    walk.LogIn(kPassword);
    walk.WaitForEndOfLogin();
    sleep(1);
    walk.Close();
    Tour::Expect(walk.Count("/LogoutUrl") == before + 1, "the server has seen the log-out");
  });
}
