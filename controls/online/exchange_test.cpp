/*
 * Runs exchanges that are short, silent or captioned, and checks whether the waiting dialog
 * appears. RunExchange blocks the test, so the user's action is set up before the call, and runs
 * once its condition holds.
 */
#include "controls/online/exchange.h"

#include "controls/dialogs/waiting_dlg.h"
#include "controls/testing/dialogs.h"
#include "platform/base/clock.h"
#include "platform/net/request.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/desktop.h"
#include "platform/thread/thread.h"

namespace controls {
namespace {

using Exchange = DialogTest;

TEST_F(Exchange, AQuickExchangeShowsNoDialog) {
  for (CWnd* parent : {static_cast<CWnd*>(&main), static_cast<CWnd*>(nullptr)}) {
    bool done = false;
    // 50 ms lie well within the half second that RunExchange waits without a dialog.
    EXPECT_TRUE(RunExchange(parent, [&](const TransferControl&) { Sleep(50), done = true; }));
    EXPECT_TRUE(done);
    EXPECT_TRUE(main.IsWindowEnabled());
  }
}

TEST_F(Exchange, ASlowExchangeCanBeCancelledAtOnce) {
  // The server stays silent, so the exchange has to be ended by the cancel.
  const StandInServer server({}, [](const auto&) { return StandInServer::Reply{.manner = StandInServer::kSilent}; });
  const DWORD start = GetTickCount();
  DWORD opened = 0, closed = 0;
  user.When([&] { return GetActiveWindow() && GetActiveWindow() != main; },
            [&] {
              opened = GetTickCount();
              EXPECT_FALSE(main.IsWindowEnabled());
              CloseByDesktop(GetActiveWindow());
              closed = GetTickCount();
            });
  NetResult result = NetResult::kComplete;
  EXPECT_FALSE(RunExchange(&main, [&](const TransferControl& control) {
    result = SendRequest({.address = server.GetAddress() + L"/a"}, control).result;
  }));
  // Needs no lock: RunExchange has waited for the worker that wrote it.
  EXPECT_EQ(result, NetResult::kStopped);
  EXPECT_GE(opened - start, 500u);
  // Counted from the closing, to show that the cancel breaks off the request.
  EXPECT_LT(GetTickCount() - closed, kAtOnce);
  EXPECT_TRUE(main.IsWindowEnabled());
}

TEST_F(Exchange, WithACaptionTheDialogOpensAtOnce) {
  std::atomic<bool> seen = false;
  user.When([&] { return GetActiveWindow() && GetActiveWindow() != main; }, [&] { seen = true; });
  // The exchange waits for the dialog to be seen, so that it is not over before the dialog opens.
  const auto work = [&](const TransferControl&) { EXPECT_TRUE(Desktop::WaitUntil([&] { return seen.load(); })); };
  EXPECT_TRUE(RunExchange(&main, work, L"正在绑定账号，请稍后…"));
}

}  // namespace
}  // namespace controls
