#include "platform/window/queue.h"

#include <algorithm>
#include <map>

#include "platform/base/clock.h"
#include "platform/qt/desktop.h"
#include "platform/thread/thread.h"
#include "platform/window/input_queue.h"
#include "platform/window/message_queue.h"
#include "platform/window/pointer.h"
#include "platform/window/screen.h"

using Clock = Mailbox::Clock;
using std::chrono::milliseconds;

namespace {
struct MessageRange {
  HWND window;
  UINT first, last;

  bool Allows(const MSG& message) const {
    if (window && message.hwnd != window && !IsChild(window, message.hwnd)) return false;
    return (!first && !last) || (message.message >= first && message.message <= last);
  }
};

struct FilterEntry {
  MessageFilter filter;
  void* context;
  bool operator==(const FilterEntry&) const = default;
};
std::vector<FilterEntry>& MessageFilters() {
  static auto& filters = *new std::vector<FilterEntry>;
  return filters;
}

// --- Fetching one message

bool TakePosted(MessageQueue& queue, const MessageRange& filter, MSG& message) {
  std::unique_lock guard(Mailbox::Lock());
  for (size_t i = 0; i < queue.posted.size(); ++i) {
    const MSG next = queue.posted[i];
    guard.unlock();  // the filter may send messages to other windows
    const bool allowed = filter.Allows(next);
    guard.lock();
    if (!allowed) continue;
    queue.posted.erase(queue.posted.begin() + static_cast<std::ptrdiff_t>(i));
    message = next;
    return true;
  }
  return false;
}

bool TakeQuit(MessageQueue& queue, MSG& message) {
  if (!queue.quit) return false;
  message = {};
  message.message = WM_QUIT;
  message.wParam = static_cast<WPARAM>(*std::exchange(queue.quit, std::nullopt));
  return true;
}

bool TakePaint(const MessageRange& filter, MSG& message) {
  const Wnd* next = NextToPaint();
  if (!next) return false;
  MSG paint;
  paint.hwnd = next->handle;
  paint.message = WM_PAINT;
  if (!filter.Allows(paint)) return false;
  message = paint;
  return true;
}

MSG TickOf(const MessageQueue::Timer& timer) {
  MSG tick;
  tick.hwnd = timer.window;
  tick.message = WM_TIMER;
  tick.wParam = timer.id;
  tick.lParam = reinterpret_cast<LPARAM>(timer.proc);
  return tick;
}

UINT_PTR StartTimer(MessageQueue& queue, HWND window, UINT_PTR id, UINT period, TimerProc proc) {
  const auto time = milliseconds(std::max(10u, period));
  std::erase_if(queue.timers, [&](const auto& other) { return other.window == window && other.id == id; });
  queue.timers.push_back({window, id, time, proc, Clock::now() + time});
  WakeForeignLoop();
  return id ? id : 1;
}

bool TakeTimer(MessageQueue& queue, const MessageRange& filter, MSG& message) {
  const auto now = Clock::now();
  MessageQueue::Timer* next = nullptr;
  for (auto& timer : queue.timers)
    if (timer.due <= now && (!next || timer.due < next->due) && filter.Allows(TickOf(timer))) next = &timer;
  if (!next) return false;
  message = TickOf(*next);
  next->due = now + next->period;
  return true;
}

bool HasWindows(const MessageQueue& queue) {
  return &queue == MessageQueue::OfWindowThread().get();
}

// Input that the filter excludes becomes a posted message, so that it stays ahead of later input.
bool TakeWantedInput(MessageQueue& queue, const MessageRange& filter, MSG& message) {
  while (TakeInput(message)) {
    if (filter.Allows(message)) return true;
    queue.Post(message);
  }
  return false;
}

// Gets new input at least every 10 ms, even while posted messages keep coming.
void PollNowAndThen() {
  static Clock::time_point last;
  if (Clock::now() - last < milliseconds(10)) return;
  PollDesktop();
  last = Clock::now();
}

bool TakeFromWindows(MessageQueue& queue, const MessageRange& filter, MSG& message) {
  if (TakeWantedInput(queue, filter, message)) return true;
  return TakePosted(queue, filter, message);  // input may have caused posted messages, such as WM_MOUSELEAVE
}

// Takes the next message: posted messages come first, then input, quit, paint and timers. `poll`: asks the desktop for
// new events before giving up.
bool Take(MessageQueue& queue, const MessageRange& filter, MSG& message, bool poll) {
  const bool hasWindows = HasWindows(queue);
  queue.mailbox->Serve();
  if (hasWindows && poll) PollNowAndThen();
  if (TakePosted(queue, filter, message)) return true;
  if (hasWindows && TakeFromWindows(queue, filter, message)) return true;
  if (hasWindows && poll) {
    PollDesktop();
    queue.mailbox->Serve();
    if (TakePosted(queue, filter, message) || TakeFromWindows(queue, filter, message)) return true;
  }
  if (TakeQuit(queue, message)) return true;
  if (!hasWindows) return TakeTimer(queue, filter, message);

  if (TakePaint(filter, message)) return true;
  if (UpdatePointerTarget() && TakeFromWindows(queue, filter, message)) return true;
  FlushDrawings();  // everything is painted now, so nothing half-finished is shown
  return (PostDueHover() && TakePosted(queue, filter, message)) || TakeTimer(queue, filter, message);
}

void PutBack(MessageQueue& queue, const MSG& message) {
  if (message.message == WM_PAINT) return;  // WM_PAINT comes again as long as the window is invalid
  if (message.message == WM_QUIT) {
    queue.quit = static_cast<int>(message.wParam);
    return;
  }
  std::lock_guard guard(Mailbox::Lock());
  queue.posted.push_front(message);
}

Clock::time_point NextDue(const MessageQueue& queue) {
  auto next = HasWindows(queue) ? NextHover() : Mailbox::kNever;
  for (const auto& timer : queue.timers) next = std::min(next, timer.due);
  return next;
}

void WaitForMessage(MessageQueue& queue) {
  if (HasWindows(queue)) return WaitForDesktop(NextDue(queue));
  queue.mailbox->WaitUntil([&] { return !queue.posted.empty() || queue.quit; }, NextDue(queue));
}

bool IsSwallowed(MSG& message) {
  const auto filters = MessageFilters();  // a copy, since a filter may remove itself
  return std::any_of(filters.begin(), filters.end(),
                     [&](const auto& entry) { return entry.filter(&message, entry.context); });
}

LRESULT Deliver(Wnd& wnd, UINT message, WPARAM wParam, LPARAM lParam) {
  const WNDPROC procedure = wnd.procedure;
  return (procedure ? procedure : DefWindowProc)(wnd.handle, message, wParam, lParam);
}
}  // namespace

const std::shared_ptr<MessageQueue>& MessageQueue::Mine() {
  thread_local const std::shared_ptr<MessageQueue> mine = std::make_shared<MessageQueue>();
  return mine;
}

const std::shared_ptr<MessageQueue>& MessageQueue::OfWindowThread() {
  static const auto& queue = *new std::shared_ptr<MessageQueue>(Mine());
  return queue;
}

void MessageQueue::Post(const MSG& message) {
  {
    std::lock_guard guard(Mailbox::Lock());
    posted.push_back(message);
  }
  mailbox->Wake();
}

void MessageQueue::RemoveWindow(HWND window) {
  std::erase_if(timers, [=](const auto& timer) { return timer.window == window; });
  std::lock_guard guard(Mailbox::Lock());
  std::erase_if(posted, [=](const auto& message) { return message.hwnd == window; });
}

Clock::time_point DispatchWaitingMessages() {
  MessageQueue& queue = *MessageQueue::Mine();
  const auto end = Clock::now() + milliseconds(10);
  while (Clock::now() < end) {
    MSG message;
    if (!Take(queue, {}, message, false)) return NextDue(queue);
    if (message.message == WM_QUIT) return PutBack(queue, message), Mailbox::kNever;  // our own loop must get it
    TranslateMessage(&message);
    DispatchMessage(&message);
  }
  return end;
}

BOOL GetMessage(MSG* message, HWND window, UINT first, UINT last) {
  MessageQueue& queue = *MessageQueue::Mine();
  do {
    while (!Take(queue, {window, first, last}, *message, true)) WaitForMessage(queue);
  } while (IsSwallowed(*message));
  return message->message != WM_QUIT;
}

BOOL PeekMessage(MSG* message, HWND window, UINT first, UINT last, UINT remove) {
  MessageQueue& queue = *MessageQueue::Mine();
  do {
    if (!Take(queue, {window, first, last}, *message, true)) return FALSE;
    if (!(remove & PM_REMOVE)) return PutBack(queue, *message), TRUE;
  } while (IsSwallowed(*message));
  return TRUE;
}

LRESULT DispatchMessage(const MSG* message) {
  if (message->message == WM_TIMER && message->lParam) {
    reinterpret_cast<TimerProc>(message->lParam)(message->hwnd, WM_TIMER, message->wParam, GetTickCount());
    return 0;
  }
  if (message->message == WM_PAINT && IsWindow(message->hwnd)) return DispatchPaint(message->hwnd);
  return SendMessage(message->hwnd, message->message, message->wParam, message->lParam);
}

LRESULT SendMessage(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
  const auto wnd = FindWnd(window);
  if (!wnd) return 0;
  if (wnd->queue->mailbox->IsMine()) return Deliver(*wnd, message, wParam, lParam);
  LRESULT result = 0;
  wnd->queue->mailbox->Run([&] {
    if (IsWindow(window)) result = Deliver(*wnd, message, wParam, lParam);
  });
  return result;
}

BOOL PostMessage(HWND window, UINT message, WPARAM wParam, LPARAM lParam) {
  const auto wnd = window ? FindWnd(window) : nullptr;
  if (window && !wnd) return FALSE;
  MSG posted;
  posted.hwnd = window;
  posted.message = message;
  posted.wParam = wParam;
  posted.lParam = lParam;
  (wnd ? wnd->queue : MessageQueue::Mine())->Post(posted);
  return TRUE;
}

void PostQuitMessage(int exitCode) {
  MessageQueue::Mine()->quit = exitCode;
  WakeForeignLoop();
}

UINT RegisterWindowMessage(const wchar_t* name) {
  static std::mutex lock;
  static auto& numbers = *new std::map<CString, UINT>;
  std::lock_guard guard(lock);
  return numbers.emplace(name, 0xC000 + static_cast<UINT>(numbers.size())).first->second;
}

UINT_PTR SetTimer(HWND window, UINT_PTR id, UINT period, TimerProc proc) {
  if (window) return OnWindowThread(window, [&](Wnd& wnd) { return StartTimer(*wnd.queue, window, id, period, proc); });
  static std::atomic<UINT_PTR> lastId = 0x7000;
  return StartTimer(*MessageQueue::Mine(), nullptr, ++lastId, period, proc);
}

BOOL KillTimer(HWND window, UINT_PTR id) {
  const auto kill = [&](MessageQueue& queue) {
    return BOOL{std::erase_if(queue.timers, [&](const auto& t) { return t.window == window && t.id == id; }) > 0};
  };
  return window ? OnWindowThread(window, [&](Wnd& wnd) { return kill(*wnd.queue); }) : kill(*MessageQueue::Mine());
}

void AddMessageFilter(MessageFilter filter, void* context) {
  MessageFilters().push_back({filter, context});
}
void RemoveMessageFilter(MessageFilter filter, void* context) {
  std::erase(MessageFilters(), FilterEntry{filter, context});
}
