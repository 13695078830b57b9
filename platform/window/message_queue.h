// The messages and timers of one thread, from the inside.
#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <vector>

#include "platform/thread/mailbox.h"
#include "platform/window/queue.h"

struct Wnd;

struct MessageQueue {
  static const std::shared_ptr<MessageQueue>& Mine();       // of the calling thread
  static const std::shared_ptr<MessageQueue>& OfWindows();  // of the thread that started the platform

  std::shared_ptr<Mailbox> mailbox = Mailbox::Mine();

  // Guarded by the lock of all waits
  std::deque<MSG> posted;

  // Only for the thread itself
  struct Timer {
    HWND window;
    UINT_PTR id;
    std::chrono::milliseconds period;
    TimerProc proc;
    Mailbox::Clock::time_point due;
  };
  std::vector<Timer> timers;
  std::optional<int> quit;

  void Post(const MSG& message);
  void Forget(HWND window);  // it is gone
};

// Called from within a loop of the desktop's own, such as its drag and drop: deals with what has come, for a moment.
// Returns when it wants to be called again.
Mailbox::Clock::time_point DispatchWaitingMessages();
