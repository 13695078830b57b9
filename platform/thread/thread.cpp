#include "platform/thread/thread.h"

#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "platform/base/handles.h"
#include "platform/thread/mailbox.h"

namespace {
// A thread or an event. Guarded by Mailbox::Lock.
struct Waitable {
  bool signalled = false;
  bool resets = false;  // the first wait that it ends sets `signalled` back

  // Only for threads
  std::function<DWORD()> work;  // what the thread will run; empty once it has started
  std::thread runner;           // the started thread, until a wait has joined it
  DWORD exitCode = STILL_ACTIVE;

  ~Waitable() {
    if (runner.joinable()) runner.detach();
  }
};

HandleTable<Waitable>& Objects() {
  static auto& table = *new HandleTable<Waitable>(1);
  return table;
}

void RunThread(Waitable& thread, std::function<DWORD()> work) {
  const DWORD code = work();
  // Destroyed before the thread counts as ended: its destructors may need the UI thread, which serves them while it
  // waits for that end.
  work = {};
  Mailbox::Mine()->Close();
  {
    std::lock_guard guard(Mailbox::Lock());
    thread.exitCode = code;
    thread.signalled = true;
  }
  Mailbox::WakeAll();
}

HANDLE MakeThread(std::function<DWORD()> work, DWORD flags) {
  auto thread = std::make_shared<Waitable>();
  thread->work = std::move(work);
  const HANDLE handle = Objects().Add(thread);
  if (!(flags & CREATE_SUSPENDED)) ResumeThread(handle);
  return handle;
}

BOOL Signal(HANDLE event, bool signalled) {
  const auto object = Objects().Find(event);
  if (!object) return FALSE;
  {
    std::lock_guard guard(Mailbox::Lock());
    object->signalled = signalled;
  }
  if (signalled) Mailbox::WakeAll();
  return TRUE;
}

bool TakeAll(const std::vector<std::shared_ptr<Waitable>>& objects) {
  for (const auto& object : objects)
    if (!object->signalled) return false;
  for (const auto& object : objects)
    if (object->resets) object->signalled = false;
  return true;
}

// Waits for the very end of the thread, because the library with its code may be freed next.
void Join(Waitable& object) {
  std::thread runner;
  {
    std::lock_guard guard(Mailbox::Lock());
    runner.swap(object.runner);
  }
  if (runner.joinable()) runner.join();
}

Mailbox::Clock::time_point After(DWORD milliseconds) {
  return milliseconds == INFINITE ? Mailbox::kNever : Mailbox::Clock::now() + std::chrono::milliseconds(milliseconds);
}
}  // namespace

HANDLE CreateThread(ThreadProc proc, void* parameter, DWORD flags) {
  return MakeThread([=] { return proc(parameter); }, flags);
}

HANDLE CreateThread(std::function<void()> work) {
  return MakeThread([work = std::move(work)] { return work(), DWORD{0}; }, 0);
}

DWORD ResumeThread(HANDLE handle) {
  const auto thread = Objects().Find(handle);
  if (!thread) return static_cast<DWORD>(-1);
  std::lock_guard guard(Mailbox::Lock());
  if (!thread->work) return 0;  // it is running already
  thread->runner =
      std::thread([thread, work = std::exchange(thread->work, {})]() mutable { RunThread(*thread, std::move(work)); });
  return 1;
}

BOOL GetExitCodeThread(HANDLE handle, DWORD* code) {
  const auto thread = Objects().Find(handle);
  if (!thread) return FALSE;
  std::lock_guard guard(Mailbox::Lock());
  *code = thread->exitCode;
  return TRUE;
}

HANDLE CreateEvent(BOOL manualReset, BOOL signalled) {
  auto event = std::make_shared<Waitable>();
  event->resets = !manualReset;
  event->signalled = signalled;
  return Objects().Add(event);
}

BOOL SetEvent(HANDLE event) {
  return Signal(event, true);
}

DWORD WaitForSingleObject(HANDLE object, DWORD milliseconds) {
  return WaitForMultipleObjects(1, &object, TRUE, milliseconds);
}

DWORD WaitForMultipleObjects(DWORD count, const HANDLE* handles, BOOL all, DWORD milliseconds) {
  std::vector<std::shared_ptr<Waitable>> objects;
  for (DWORD i = 0; i < count; ++i) objects.push_back(Objects().Find(handles[i]));
  for (const auto& object : objects)
    if (!object) return WAIT_FAILED;

  DWORD first = 0;
  const auto done = [&] {
    if (all) return TakeAll(objects);
    for (first = 0; first < count; ++first)
      if (TakeAll({objects[first]})) return true;
    return false;
  };
  if (!Mailbox::Mine()->WaitUntil(done, After(milliseconds))) return WAIT_TIMEOUT;
  for (DWORD i = first; i < (all ? count : first + 1); ++i) Join(*objects[i]);
  return WAIT_OBJECT_0 + first;
}

BOOL CloseHandle(HANDLE object) {
  return Objects().Remove(object) != nullptr;
}

void Sleep(DWORD milliseconds) {
  Mailbox::Mine()->WaitUntil([] { return false; }, After(milliseconds));
}
