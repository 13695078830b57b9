#include "controls/online/internet_operate.h"

#include <gtest/gtest.h>

#include <thread>

#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/desktop.h"
#include "platform/testing/driver.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

namespace controls {
namespace {

// Stores `callerValue` and lParam of the replies to the current request.
struct Requester : CWnd {
  std::vector<std::pair<DWORD, LPARAM>> replies;

  Requester() { CreateEx(0, nullptr, L"", WS_POPUP, CRect(0, 0, 10, 10), nullptr, 0); }
  ~Requester() override { DestroyWindow(); }
  LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
    const auto data = CInternetOperate::m_pResponseData;
    if (message == WM_INTERNET_OPER_COMPLETE && wParam == reinterpret_cast<WPARAM>(data))
      replies.emplace_back(data->callerValue, lParam);
    return CWnd::WindowProc(message, wParam, lParam);
  }
};

struct InternetOperate : testing::Test {
  TestFolder folder;
  ProgramFolder program{folder.GetPath()};  // with settings and log
  StandInServer server{folder.GetPath(), [](const StandInServer::Request& request) {
                         std::optional<StandInServer::Reply> reply;
                         if (request.path == "/echo") reply = {.body = request.body + std::string("\n\0.", 3)};
                         return reply;
                       }};
  Requester window;
  CInternetOperate internet;
  const CString file = folder.Write(L"reply", "old");

  int Send(const wchar_t* path, DWORD value) {
    return internet.LoadUrlByPost(server.GetAddress() + path, file, L"tag=夜", value, &window);
  }
  ~InternetOperate() override { CInternetOperate::ClearData(); }
};

TEST_F(InternetOperate, NotifiesTheWindowWhenTheReplyIsInItsFile) {
  EXPECT_EQ(Send(L"/echo", 7), 1);
  EXPECT_TRUE(PumpUntil([&] { return !window.replies.empty(); }));
  EXPECT_EQ(window.replies[0], std::make_pair(DWORD{7}, LPARAM{1}));
  EXPECT_EQ(folder.Read(L"reply"), std::string("tag=夜\r\n\0.", 11));

  Send(L"/cut/echo.xml", 8);
  server.End();
  Send(L"/echo", 9);
  EXPECT_TRUE(PumpUntil([&] { return window.replies.size() == 2; }));
  EXPECT_EQ(window.replies[1], std::make_pair(DWORD{9}, LPARAM{0}));
  EXPECT_EQ(folder.Read(L"reply"), "");
  EXPECT_EQ(internet.LoadUrlByPost(L"nowhere", file, L"", 1, &window), 0);
}

TEST_F(InternetOperate, OnlyTheLatestRequestIsReported) {
  Send(L"/silent/", 1);
  Send(L"/echo", 2);
  EXPECT_TRUE(Desktop::WaitUntil([&] { return !folder.Read(L"reply").empty(); }));
  std::this_thread::sleep_for(std::chrono::milliseconds(100));  // its message is in the queue of the window now
  Send(L"/echo", 3);
  EXPECT_TRUE(PumpUntil([&] { return !window.replies.empty(); }));
  PumpMessages();
  EXPECT_EQ(window.replies.size(), 1u);
  EXPECT_EQ(window.replies[0].first, 3u);
}

TEST_F(InternetOperate, TheEndOfTheProgramIsNotLost) {
  Send(L"/slow/reply", 1);
  PostQuitMessage(7);
  CInternetOperate::ClearData();
  MSG message;
  EXPECT_TRUE(PeekMessage(&message, nullptr, 0, 0, PM_REMOVE));
  EXPECT_EQ(message.message, WM_QUIT);
  EXPECT_EQ(message.wParam, 7u);
}

TEST_F(InternetOperate, TheWindowMayHaveGone) {
  Send(L"/slow/reply", 1);
  window.DestroyWindow();
  PumpMessages();
}

TEST_F(InternetOperate, TwoChecksAtOnceDisturbNeitherEachOtherNorARequest) {
  Send(L"/slow/reply", 1);
  internet.SetCheckInterStateUrl(server.GetAddress());
  INTERNET_STATE states[2] = {};
  std::thread other([&] { states[0] = internet.CheckInternet(); });
  states[1] = internet.CheckInternet();
  other.join();
  EXPECT_EQ(states[0], INTERNET_STATE_ONLINE);
  EXPECT_EQ(states[1], INTERNET_STATE_ONLINE);
  EXPECT_TRUE(PumpUntil([&] { return !window.replies.empty(); }));
  EXPECT_EQ(window.replies[0].second, 1);
}

TEST_F(InternetOperate, ChecksTheNetwork) {
  const struct {
    CString address;
    INTERNET_STATE state;
  } cases[] = {
      {L"", INTERNET_STATE_ONLINE},
      {server.GetAddress() + L"/echo", INTERNET_STATE_ONLINE},
      {server.GetAddress() + L"/none", INTERNET_STATE_ERROR},
      {server.GetAddress() + L"/silent/", INTERNET_STATE_OFFLINE},
  };
  for (const auto& c : cases) {
    folder.Write(L"Ostrele.ini", "[url]\nInternetCheck=" + ToUtf8(c.address));
    EXPECT_EQ(CInternetOperate().CheckInternet(500), c.state) << ToUtf8(c.address);
  }
}

}  // namespace
}  // namespace controls
