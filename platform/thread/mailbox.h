// The calls that other threads hand to a thread. It runs them whenever it waits, so that threads which wait for each
// other go on.
#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>

class Mailbox {
 public:
  using Clock = std::chrono::steady_clock;
  static constexpr Clock::time_point kNever = Clock::time_point::max();

  static const std::shared_ptr<Mailbox>& Mine();  // of the calling thread
  bool IsMine() const { return Mine().get() == this; }

  // Runs `call` on the mailbox's thread. `Run` waits for it, passes on what it throws, and is false when that thread
  // has ended.
  bool Run(const std::function<void()>& call);
  void Post(std::function<void()> call);

  void Serve();
  // Serves until `done`, which is asked under the lock of all waits. False when the time is up.
  bool WaitUntil(const std::function<bool()>& done, Clock::time_point until = kNever);
  void Wake();
  void Close();  // the thread ends: nobody waits for it any longer

  // One lock guards everything that a thread can wait for. After a change that any thread may wait for, wake them all.
  static std::mutex& Lock();
  static void WakeAll();

  // For the thread with the windows: `wake` also wakes it in the desktop's own loop, `beforeSleep` shows what is drawn.
  std::function<void()> wake, beforeSleep;

 private:
  struct Call {
    std::function<void()> work;
    std::shared_ptr<Mailbox> sender;  // null when nobody waits
    bool done = false, dropped = false;
    std::exception_ptr failure;
  };
  bool Add(const std::shared_ptr<Call>& call);
  static void Finish(Call& call);

  std::deque<std::shared_ptr<Call>> calls_;
  std::condition_variable changed_;
  bool closed_ = false;
};
