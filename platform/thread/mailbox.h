// The calls that other threads send to a thread. It runs them whenever it waits, so that two threads that wait for each
// other do not block.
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

  static const std::shared_ptr<Mailbox>& Mine();  // the calling thread's
  bool IsMine() const { return Mine().get() == this; }

  // Run `call` on the mailbox's thread. `Run` waits until it is done and rethrows its exceptions; false if that thread
  // has ended. `Post` does not wait.
  bool Run(const std::function<void()>& call);
  void Post(std::function<void()> call);

  void Serve();  // runs the calls that have arrived
  // Runs incoming calls until `done` returns true; `done` is called with `Lock` held. False if the time is up.
  bool WaitUntil(const std::function<bool()>& done, Clock::time_point until = kNever);
  void Wake();
  void Close();  // for a thread that ends: its calls are dropped, and the threads that wait for them go on

  // The lock for everything that a thread can wait for. Call `WakeAll` after each change of it.
  static std::mutex& Lock();
  static void WakeAll();

  // Set for the UI thread only: `wake` wakes it in an event loop of Qt, and `beforeSleep` shows what was drawn.
  std::function<void()> wake, beforeSleep;

 private:
  struct Call {
    std::function<void()> work;
    std::shared_ptr<Mailbox> sender;  // null if the sender does not wait
    bool done = false, dropped = false;
    std::exception_ptr failure;
  };
  bool Add(const std::shared_ptr<Call>& call);
  static void Finish(Call& call);

  std::deque<std::shared_ptr<Call>> calls_;
  std::condition_variable changed_;
  bool closed_ = false;
};
