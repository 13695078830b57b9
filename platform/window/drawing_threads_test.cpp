// A worker draws on a window that is resized and shown meanwhile. This test also runs with the thread sanitizer.
#include <gtest/gtest.h>

#include <atomic>

#include "platform/testing/test_window.h"
#include "platform/thread/thread.h"

TEST(DrawingThreads, WindowIsResizedMeanwhile) {
  const TestWindow parent(WS_POPUP | WS_VISIBLE, {0, 0, 600, 500});
  const TestWindow child(WS_CHILD | WS_VISIBLE, {0, 0, 500, 400}, parent);
  std::atomic<bool> stop = false;
  const HANDLE thread = CreateThread([&] {
    while (!stop) {
      const HDC dc = GetDC(child);
      Fill(dc, {0, 0, 500, 400}, RGB(0, 0, 255));
      ReleaseDC(child, dc);
    }
  });
  for (int i = 0; i < 100; ++i) {
    MoveWindow(child, 0, 0, 500 + i % 30, 400);
    MSG message;
    while (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) DispatchMessage(&message);
  }
  stop = true;
  EXPECT_EQ(WaitForSingleObject(thread, INFINITE), WAIT_OBJECT_0);
  CloseHandle(thread);
}
