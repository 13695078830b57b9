#include "launcher/update/auto_update_checker.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "controls/testing/test_user.h"
#include "launcher/base/resource.h"
#include "model/model_list.h"
#include "platform/classes/app.h"
#include "platform/database/database.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

using namespace tavrix;
namespace fs = std::filesystem;

namespace {

constexpr char kDocument[] = "d\\files\\skineditor\\VQTM_SMART_PHONE\\manifest.xml";

// A program folder with an updater that only writes its arguments into a file.
struct UpdateCheck : testing::Test {
  TestFolder served, folder;
  ProgramFolder program{folder.GetPath()};
  std::optional<StandInServer::Manner> manner;
  StandInServer server{served.GetPath(), [this](const StandInServer::Request&) {
                         std::optional<StandInServer::Reply> reply;
                         if (manner) reply = {.manner = *manner};
                         return reply;
                       }};
  CWinApp app;
  controls::TestUser user;

  UpdateCheck() {
    fs::copy(fs::path(PROGRAM_FOLDER) / "phoneList.db", ToMachinePath(folder.GetPath()));
    WriteSettings("CurrentVersion=1.0.0\n");
    served.Write(CString(kDocument),
                 R"(<Suite version="1.1.0"><notes>notes</notes><package url="{address}/a.zip"/></Suite>)");
    folder.Write(L"Pellor", "#!/bin/sh\nprintf '%s\\n' \"$@\" >part\nmv part arguments\n");
    fs::permissions(ToMachinePath(folder / L"Pellor"), fs::perms(0755));
  }
  ~UpdateCheck() override { CDbSQLite::Close(); }

  void WriteSettings(const std::string& config) {
    folder.Write(L"Ostrele.ini", "[Config]\n" + config + "[url]\nDownloadHost=" + ToUtf8(server.GetAddress()) + "\n");
  }
  static bool IsQuestion() { return GetDlgItem(GetActiveWindow(), kFoundNotes) != nullptr; }
  static CString GetMessage() { return GetWindowText(GetDlgItem(GetActiveWindow(), -1)); }
};

TEST_F(UpdateCheck, TheSecondStartAsks) {
  {
    CAutoUpdateChecker checker;
    EXPECT_FALSE(checker.CheckAtStartup());  // a question would stay open for ever
    EXPECT_TRUE(PumpUntil([&] { return folder.Read(L"Ostrele.ini").find("LastVersion=1.1.0") != std::string::npos; }));
  }
  CAutoUpdateChecker checker;
  user.When(IsQuestion, [] {
    EXPECT_EQ(GetWindowText(GetDlgItem(GetActiveWindow(), kCurrentVersion)), L"1.0.0");
    EXPECT_EQ(GetWindowText(GetDlgItem(GetActiveWindow(), kFoundVersion)), L"1.1.0");
    EXPECT_EQ(GetWindowText(GetDlgItem(GetActiveWindow(), kFoundNotes)), L"notes");
    PressKey(VK_RETURN);
  });
  EXPECT_TRUE(checker.CheckAtStartup());
  EXPECT_TRUE(PumpUntil([&] { return !folder.Read(L"arguments").empty(); }));
  EXPECT_EQ(folder.Read(L"arguments"), "-lang\nPellorCn.dll\n-app\nTavrix\n-ver\n1.0.0\n-url\n" +
                                           ToUtf8(server.GetAddress()) +
                                           "/d/files/skineditor/VQTM_SMART_PHONE/manifest.xml\n-d\n" +
                                           ToUtf8(folder.GetPath()) + "\n-dll\nmorvane\t\n");
  const std::string settings = folder.Read(L"Ostrele.ini");
  EXPECT_NE(settings.find("CurrentVersion=1.0.0"), std::string::npos);  // the update is not installed yet
  EXPECT_NE(settings.find("HaveNewVersion=0"), std::string::npos);
}

TEST_F(UpdateCheck, AWithdrawnVersionIsNoLongerOffered) {
  const auto offer = [&](const std::string& version) {
    served.Write(CString(kDocument), "<Suite version='" + version + "'><package url='a'/></Suite>");
  };
  const auto start = [&](const char* then) {
    CAutoUpdateChecker checker;
    EXPECT_FALSE(checker.CheckAtStartup());
    EXPECT_TRUE(PumpUntil([&] { return folder.Read(L"Ostrele.ini").find(then) != std::string::npos; })) << then;
  };
  for (const int answer : {VK_ESCAPE, VK_RETURN}) {
    offer("1.1.0");
    start("LastVersion=1.1.0");
    offer("1.0.0");
    bool isAsked = false;
    CString message;
    user.When(IsQuestion, [&] { isAsked = true, PressKey(answer); });
    if (answer == VK_RETURN)
      user.When([] { return GetMessage() != L""; }, [&] { message = GetMessage(), PressKey(VK_RETURN); });
    start("LastVersion=1.0.0");
    EXPECT_TRUE(isAsked);
    EXPECT_EQ(message, answer == VK_RETURN ? L"您的Velmora已为最新版本" : L"");
    EXPECT_EQ(folder.Read(L"arguments"), "") << "the updater would find nothing, and leave the user without a suite";
    start("LastVersion=1.0.0");  // a question would stay open for ever
  }
}

TEST_F(UpdateCheck, OnDemandItShowsItsResult) {
  const struct {
    const char* what;
    CString answer;
    std::function<void()> prepare;
  } cases[] = {
      {"newest", L"您的Velmora已为最新版本", [&] { WriteSettings("CurrentVersion=1.1\n"); }},
      {"no document", L"Manifest文件格式错误", [&] { served.Write(CString(kDocument), "<html/>"); }},
      {"no connection", L"无法连接网络，请检查您的网络设置", [&] { server.End(); }},
      {"no server", L"还没有设置服务器", [&] { folder.Write(L"Ostrele.ini", ""); }},
  };
  for (const auto& c : cases) {
    c.prepare();
    CString message;
    user.When([] { return GetMessage() != L""; }, [&] { message = GetMessage(), PressKey(VK_RETURN); });
    EXPECT_FALSE(CAutoUpdateChecker().CheckNow(nullptr, [] { return true; })) << c.what;
    EXPECT_EQ(message, c.answer) << c.what;
  }
}

TEST_F(UpdateCheck, TheUserCanKeepTheTheme) {
  const auto yes = [] { PressKey(VK_RETURN); };
  user.When(IsQuestion, yes);
  EXPECT_FALSE(CAutoUpdateChecker().CheckNow(nullptr, [] { return false; }));
  EXPECT_FALSE(PumpUntil([&] { return !folder.Read(L"arguments").empty(); }, 300));

  fs::remove(ToMachinePath(folder / L"Pellor"));
  CString message;
  user.When(IsQuestion, yes)
      .When([] { return GetMessage() != L""; }, [&] { message = GetMessage(), PressKey(VK_RETURN); });
  EXPECT_FALSE(CAutoUpdateChecker().CheckNow(nullptr, [] { return true; }));
  EXPECT_GT(message.Find(ToShownPath(folder / L"Pellor")), 0) << ToUtf8(message);
}

TEST_F(UpdateCheck, ASilentServerCanBeLeftAtOnce) {
  using Clock = std::chrono::steady_clock;
  manner = StandInServer::kSilent;
  auto checker = std::make_unique<CAutoUpdateChecker>();
  EXPECT_FALSE(checker->CheckAtStartup());
  EXPECT_TRUE(PumpUntil([&] { return !server.GetRequests().empty(); }));
  auto start = Clock::now();
  checker.reset();
  EXPECT_LT(Clock::now() - start, std::chrono::milliseconds(kAtOnce));

  user.When([&] { return server.GetRequests().size() == 2; },
            [&] { start = Clock::now(), CloseByDesktop(GetActiveWindow()); });
  EXPECT_FALSE(CAutoUpdateChecker().CheckNow(nullptr, [] { return true; }));  // neither a question nor a message
  EXPECT_LT(Clock::now() - start, std::chrono::milliseconds(kAtOnce));
}

}  // namespace
