// The messages and timers of one thread. Used inside the platform only.
#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <vector>

#include "platform/thread/mailbox.h"
#include "platform/window/queue.h"

struct Wnd;

struct MessageQueue {
  static const std::shared_ptr<MessageQueue>& Mine();            // the calling thread's
  static const std::shared_ptr<MessageQueue>& OfWindowThread();  // the UI thread's

  std::shared_ptr<Mailbox> mailbox = Mailbox::Mine();

  // Guarded by Mailbox::Lock
  std::deque<MSG> posted;

  // For the queue's own thread only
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
  void RemoveWindow(HWND window);  // drops the messages and timers of a destroyed window
};

// Handles waiting messages for 10 ms at most, and returns when to call it again. It is called from event loops that are
// not ours, such as that of drag and drop.
Mailbox::Clock::time_point DispatchWaitingMessages();
