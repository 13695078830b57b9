#include "platform/window/queue.h"

#include <gtest/gtest.h>

#include <QEventLoop>
#include <QTimer>

#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"
#include "platform/thread/thread.h"
#include "platform/window/input.h"

using Answer = std::optional<LRESULT>;

namespace {
class Queue : public testing::Test {
 protected:
  const TestWindow window{WS_POPUP | WS_VISIBLE, {0, 0, 100, 100}};
};
}  // namespace

TEST_F(Queue, PostedThenPaintThenTimers) {
  PumpMessages();
  SetTimer(window, 1, 10, nullptr);
  Sleep(20);
  InvalidateRect(window, nullptr, TRUE);
  PostMessage(window, WM_USER + 1);
  PostMessage(window, WM_USER + 2);
  std::vector<UINT> taken;
  MSG message;
  while (taken.size() < 4 && GetMessage(&message)) {
    taken.push_back(message.message);
    DispatchMessage(&message);
  }
  EXPECT_EQ(taken, std::vector<UINT>({WM_USER + 1, WM_USER + 2, WM_PAINT, WM_TIMER}));
}

TEST_F(Queue, LooksForWantedMessagesOnly) {
  PumpMessages();
  PostMessage(window, WM_USER + 1);
  PostMessage(window, WM_USER + 2);
  MSG message;
  EXPECT_FALSE(PeekMessage(&message, window, WM_USER + 3, WM_USER + 9, PM_REMOVE));
  EXPECT_TRUE(PeekMessage(&message, window, WM_USER + 2, WM_USER + 2, PM_NOREMOVE));
  EXPECT_TRUE(PeekMessage(&message, window, WM_USER + 2, WM_USER + 2, PM_REMOVE));
  EXPECT_FALSE(PeekMessage(&message, window, WM_USER + 2, WM_USER + 2, PM_REMOVE));
  EXPECT_TRUE(PeekMessage(&message, nullptr, 0, 0, PM_REMOVE));
  EXPECT_EQ(message.message, WM_USER + 1);
}

TEST_F(Queue, MessagesToADeadWindowAreDropped) {
  HWND dead = nullptr;
  {
    const TestWindow other(WS_POPUP, {0, 0, 10, 10});
    dead = other;
    PostMessage(dead, WM_USER);
    SetTimer(dead, 1, 10, nullptr);
  }
  EXPECT_FALSE(PostMessage(dead, WM_USER));
  const TestWindow reusesThePlace(WS_POPUP, {0, 0, 10, 10});
  Sleep(20);
  PumpMessages();
  EXPECT_EQ(reusesThePlace.Count(WM_USER) + reusesThePlace.Count(WM_TIMER), 0);
}

// Dragging runs its own message loop until the button is released or the capture is lost.
TEST_F(Queue, PrivateLoopKeepsAQuitMessage) {
  SetCapture(window);
  PostQuitMessage(7);
  MSG message;
  while (GetCapture() == window) {
    if (!GetMessage(&message)) {
      PostQuitMessage(static_cast<int>(message.wParam));
      ReleaseCapture();
    }
  }
  EXPECT_FALSE(GetMessage(&message));
  EXPECT_EQ(message.wParam, 7u);
}

TEST_F(Queue, FilterSeesAndSwallows) {
  const MessageFilter swallow = [](MSG* message, void* count) -> BOOL {
    if (message->message != WM_USER) return FALSE;
    ++*static_cast<int*>(count);
    return TRUE;
  };
  int count = 0;
  AddMessageFilter(swallow, &count);
  PostMessage(window, WM_USER);
  PumpMessages();
  RemoveMessageFilter(swallow, &count);
  PostMessage(window, WM_USER);
  PumpMessages();
  EXPECT_EQ(count, 1);
  EXPECT_EQ(window.Count(WM_USER), 1);
}

// Event loops of Qt, such as that of drag and drop, do not know our queue.
TEST_F(Queue, IsServedInsideAForeignLoop) {
  PumpMessages();
  SetTimer(window, 1, 10, nullptr);
  PostMessage(window, WM_USER);
  QEventLoop loop;
  QTimer::singleShot(50, &loop, [&] {
    PostMessage(window, WM_USER);
    InvalidateRect(window, nullptr, TRUE);
  });
  const int painted = window.Count(WM_PAINT);
  QTimer look;
  QObject::connect(&look, &QTimer::timeout, [&] {
    if (window.Count(WM_USER) == 2 && window.Count(WM_PAINT) > painted && window.Count(WM_TIMER) > 4) loop.exit(1);
  });
  look.start(10);
  QTimer::singleShot(kPatience, &loop, &QEventLoop::quit);
  EXPECT_EQ(loop.exec(), 1);
}
