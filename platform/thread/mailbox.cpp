/*
 * Lets threads run work on each other. A call is queued in the target's mailbox and the target is
 * woken; it runs the call in `Serve`, which `WaitUntil` repeats for as long as it waits. A sender
 * in `Run` waits in the same way on its own mailbox, so it can still be called back. One global
 * lock guards the queues and the conditions waited for.
 */
#include "platform/thread/mailbox.h"

#include <algorithm>
#include <vector>

namespace {
// Never destroyed: threads may outlive `main`.
struct Shared {
  std::mutex lock;
  std::vector<std::weak_ptr<Mailbox>> all;
};
Shared& GetShared() {
  static Shared& shared = *new Shared;
  return shared;
}

std::shared_ptr<Mailbox> Open() {
  auto mailbox = std::make_shared<Mailbox>();
  Shared& shared = GetShared();
  std::lock_guard guard(shared.lock);
  std::erase_if(shared.all, [](const auto& other) { return other.expired(); });
  shared.all.push_back(mailbox);
  return mailbox;
}
}  // namespace

const std::shared_ptr<Mailbox>& Mailbox::Mine() {
  thread_local const std::shared_ptr<Mailbox> mine = Open();
  return mine;
}

std::mutex& Mailbox::Lock() {
  return GetShared().lock;
}

void Mailbox::WakeAll() {
  std::vector<std::shared_ptr<Mailbox>> all;
  {
    // Collects owning pointers under the lock and notifies after it, so that woken threads do not
    // run straight into a held lock.
    std::lock_guard guard(Lock());
    for (const auto& each : GetShared().all)
      if (auto mailbox = each.lock()) all.push_back(std::move(mailbox));
  }
  for (const auto& mailbox : all) mailbox->changed_.notify_all();
}

void Mailbox::Wake() {
  changed_.notify_all();
  if (wake) wake();
}

bool Mailbox::Add(const std::shared_ptr<Call>& call) {
  {
    std::lock_guard guard(Lock());
    if (closed_) return false;
    calls_.push_back(call);
  }
  Wake();
  return true;
}

bool Mailbox::Run(const std::function<void()>& work) {
  if (IsMine()) {
    work();
    return true;
  }
  const auto call = std::make_shared<Call>();
  // A reference is enough here, as `Run` does not return before the call is done or dropped.
  call->work = [&work] { work(); };
  call->sender = Mine();
  if (!Add(call)) return false;
  Mine()->WaitUntil([&] { return call->done; });
  if (call->failure) std::rethrow_exception(call->failure);
  return !call->dropped;
}

void Mailbox::Post(std::function<void()> work) {
  const auto call = std::make_shared<Call>();
  call->work = std::move(work);
  Add(call);
}

void Mailbox::Finish(Call& call) {
  {
    // `done` changes under the lock, or the sender could check it, miss the wake-up and sleep on.
    std::lock_guard guard(Lock());
    call.done = true;
  }
  if (call.sender) call.sender->Wake();
}

void Mailbox::Serve() {
  for (;;) {
    std::shared_ptr<Call> call;
    {
      std::lock_guard guard(Lock());
      if (calls_.empty()) return;
      // Taken out before it runs, since the work may wait itself and so enter `Serve` again.
      call = std::move(calls_.front());
      calls_.pop_front();
    }
    if (!call->sender) {
      call->work();
      continue;
    }
    try {
      call->work();
    } catch (...) {
      call->failure = std::current_exception();
    }
    Finish(*call);
  }
}

bool Mailbox::WaitUntil(const std::function<bool()>& done, Clock::time_point until) {
  for (;;) {
    Serve();
    if (beforeSleep) beforeSleep();
    std::unique_lock guard(Lock());
    if (done()) return true;
    // A call may have arrived between `Serve` and the lock; sleeping now would miss its wake-up.
    if (!calls_.empty()) continue;
    if (until == kNever)
      changed_.wait(guard);
    else if (changed_.wait_until(guard, until) == std::cv_status::timeout && calls_.empty())
      return done();
  }
}

void Mailbox::Close() {
  std::deque<std::shared_ptr<Call>> rest;
  {
    std::lock_guard guard(Lock());
    closed_ = true;
    // Emptied in the same step that refuses new calls, so none is left behind. `Finish` takes the
    // lock itself and must come after it.
    rest.swap(calls_);
  }
  for (const auto& call : rest) {
    call->dropped = true;
    Finish(*call);
  }
}
