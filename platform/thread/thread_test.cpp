/*
 * Checks threads, events and window messages together, mostly with the test's own thread as UI
 * thread. That thread typically sits in a wait while a worker sends to its windows, so the tests
 * pass only if waiting also serves calls. Flags and answers of a worker are read after `Join`,
 * when it can no longer write them.
 */
#include "platform/thread/thread.h"

#include <gtest/gtest.h>

#include <thread>

#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"

using Answer = std::optional<LRESULT>;

namespace {
// Answers WM_USER with one more than it was sent.
const TestWindow::Handler kAddsOne = [](HWND, UINT message, WPARAM w, LPARAM) -> Answer {
  return message == WM_USER ? Answer(static_cast<LRESULT>(w + 1)) : Answer();
};

void Join(HANDLE thread) {
  // The limit turns a deadlock into a failed check instead of an endless wait.
  EXPECT_EQ(WaitForSingleObject(thread, 10000), WAIT_OBJECT_0);
  CloseHandle(thread);
}
}  // namespace

TEST(Threads, MessagesAreServedWhileTheUIThreadWaits) {
  const TestWindow window(WS_POPUP, {0, 0, 10, 10}, nullptr, kAddsOne);
  LRESULT answer = 0;
  CRect rect;
  // The worker's message can be answered only inside the wait in `Join`, because the window
  // belongs to the waiting thread: 41 comes back as 42.
  Join(CreateThread([&] {
    answer = SendMessage(window, WM_USER, 41);
    GetWindowRect(window, &rect);
  }));
  EXPECT_EQ(answer, 42);
  EXPECT_EQ(rect, CRect(0, 0, 10, 10));
}

TEST(Threads, CallsGoBackAndForth) {
  const TestWindow window(WS_POPUP, {0, 0, 10, 10}, nullptr, kAddsOne);
  std::atomic<HWND> ofWorker = nullptr;
  // Reset by hand, so it stays signalled after the wait.
  const HANDLE ready = CreateEvent(TRUE, FALSE);
  const HANDLE thread = CreateThread([&] {
    const TestWindow own(0, {}, HWND_MESSAGE, [&](HWND, UINT message, WPARAM w, LPARAM) -> Answer {
      if (message == WM_CLOSE) PostQuitMessage(0);
      if (message != WM_USER) return {};
      return SendMessage(window, WM_USER, w) * 2;  // sent to the thread that is waiting for this answer
    });
    ofWorker = own;
    // Set after `ofWorker`, so that whoever waits for the event finds the handle filled in.
    SetEvent(ready);
    MSG message;
    while (GetMessage(&message)) DispatchMessage(&message);
  });
  EXPECT_EQ(WaitForSingleObject(ready, 10000), WAIT_OBJECT_0);
  // The worker gets 4 and sends it back to `window`, whose thread is waiting for this very answer.
  // That gives 5, and doubled 10.
  EXPECT_EQ(SendMessage(ofWorker, WM_USER, 4), 10);
  // The close message leads to `PostQuitMessage`, which ends the worker's message loop; `own` is
  // then destroyed as the lambda returns.
  PostMessage(ofWorker, WM_CLOSE);
  Join(thread);
  // The window is gone by now, so sending to it gives 0 and must not block.
  EXPECT_EQ(SendMessage(ofWorker, WM_USER, 4), 0);
  CloseHandle(ready);
}

// A worker opens a message box while the UI thread waits for that worker.
TEST(Threads, ModalLoopRunsInsideAWait) {
  const TestWindow window(WS_POPUP, {0, 0, 10, 10}, nullptr, [](HWND self, UINT message, WPARAM, LPARAM) -> Answer {
    if (message != WM_USER) return {};
    SetTimer(self, 1, 10, nullptr);
    MSG next;
    while (GetMessage(&next) && next.message != WM_TIMER) DispatchMessage(&next);
    return 5;
  });
  LRESULT answer = 0;
  Join(CreateThread([&] { answer = SendMessage(window, WM_USER); }));
  EXPECT_EQ(answer, 5);
}

TEST(Threads, WindowsMadeByAWorkerBelongToTheUIThread) {
  // Lives longer than `creator` and `notes`. That is fine because the destructor of `TestWindow`
  // drops the handler before it destroys the window.
  std::unique_ptr<TestWindow> made;
  std::thread::id creator;
  const TestWindow::Handler notes = [&](HWND, UINT message, WPARAM, LPARAM) -> Answer {
    if (message == WM_CREATE) creator = std::this_thread::get_id();
    return {};
  };
  Join(CreateThread(
      [&] { made = std::make_unique<TestWindow>(WS_POPUP | WS_VISIBLE, CRect(0, 0, 10, 10), nullptr, notes); }));
  // The constructor ran on the worker, yet WM_CREATE must have been handled on this thread.
  EXPECT_EQ(creator, std::this_thread::get_id());
  EXPECT_TRUE(IsWindowVisible(*made));
}

TEST(Threads, WhatAHandlerThrowsReachesTheSender) {
  const TestWindow window(WS_POPUP, {0, 0, 10, 10}, nullptr, [](HWND, UINT message, WPARAM, LPARAM) -> Answer {
    // Thrown on the UI thread, but it must come out of `SendMessage` in the worker and leave the
    // wait in `Join` undisturbed.
    if (message == WM_USER) throw std::runtime_error("refused");
    return {};
  });
  bool caught = false;
  Join(CreateThread([&] {
    try {
      SendMessage(window, WM_USER);
    } catch (const std::runtime_error&) {
      caught = true;
    }
  }));
  EXPECT_TRUE(caught);
}

TEST(Threads, StartSuspendedAndReturnTheirExitCode) {
  std::atomic<bool> ran = false;
  DWORD code = 0;
  const HANDLE thread = CreateThread([](void* flag) { return *static_cast<std::atomic<bool>*>(flag) = true, DWORD{7}; },
                                     &ran, CREATE_SUSPENDED);
  // A suspended thread has not ended, so a short wait for it must time out.
  EXPECT_EQ(WaitForSingleObject(thread, 20), WAIT_TIMEOUT);
  EXPECT_FALSE(ran);
  GetExitCodeThread(thread, &code);
  EXPECT_EQ(code, STILL_ACTIVE);
  // Only now does the lambda run; its comma expression sets the flag and then returns 7.
  ResumeThread(thread);
  EXPECT_EQ(WaitForSingleObject(thread, 10000), WAIT_OBJECT_0);
  GetExitCodeThread(thread, &code);
  EXPECT_EQ(code, 7u);
  CloseHandle(thread);
}

// The library with the thread's code may be freed right after the wait.
TEST(Threads, AreReallyOverAfterTheWait) {
  static std::atomic<int> alive;
  struct Local {
    Local() { ++alive; }
    ~Local() {
      // Destructors of thread-local objects run after the thread's function has returned. The
      // delay makes a wait that ends too early see `alive` at 1.
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
      --alive;
    }
  };
  Join(CreateThread([] { thread_local const Local local; }));
  EXPECT_EQ(alive, 0);
}

TEST(Events, AreResetByTheWaitUnlessDoneByHand) {
  const struct {
    BOOL manual;
    DWORD second;
  } cases[] = {{FALSE, WAIT_TIMEOUT}, {TRUE, WAIT_OBJECT_0}};
  for (const auto& c : cases) {
    const HANDLE other = CreateEvent(FALSE, FALSE), event = CreateEvent(c.manual, TRUE);
    const HANDLE both[] = {other, event};
    // `other` is not signalled, so waiting for both times out. It must leave `event` signalled, or
    // the next check would fail.
    EXPECT_EQ(WaitForMultipleObjects(2, both, TRUE, 0), WAIT_TIMEOUT);
    // Waiting for either one reports index 1 and resets `event` if it was not created for manual
    // reset. The next wait therefore times out in the first case and succeeds in the second.
    EXPECT_EQ(WaitForMultipleObjects(2, both, FALSE, 0), WAIT_OBJECT_0 + 1);
    EXPECT_EQ(WaitForSingleObject(event, 0), c.second);
    CloseHandle(event);
    CloseHandle(other);
    // A closed handle is no longer found, which counts as a failure and not as a timeout.
    EXPECT_EQ(WaitForSingleObject(event, 0), WAIT_FAILED);
  }
}
