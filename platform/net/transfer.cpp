#include "platform/net/transfer.h"

#include <algorithm>
#include <condition_variable>
#include <cstdlib>
#include <mutex>
#include <set>
#include <utility>

namespace {

constexpr auto kMaxWait = std::chrono::minutes(1);

// Never destroyed: threads may outlive `main`.
struct Running {
  std::mutex lock;
  std::condition_variable changed;
  std::set<CURLM*> all;
  std::set<CURLM*> idle;  // with open connections for the next transfer of the same thread
  std::atomic<bool> ended = false;
};
Running& GetRunning() {
  static Running& running = *new Running;
  return running;
}

// The open connections of this thread; they are closed when it ends.
struct Connections {
  CURLM* multi = nullptr;

  ~Connections() {
    Running& running = GetRunning();
    std::lock_guard guard(running.lock);
    if (running.idle.erase(multi)) curl_multi_cleanup(multi);
  }
};
thread_local Connections connections;

// Makes all running transfers check whether they were paused or stopped.
void WakeTransfers() {
  Running& running = GetRunning();
  std::lock_guard guard(running.lock);
  for (CURLM* multi : running.all) curl_multi_wakeup(multi);
  running.changed.notify_all();
}

// Called at the end of the program: stops all transfers, and waits until they have ended. No new ones can begin.
void EndTransfers() {
  Running& running = GetRunning();
  running.ended = true;
  WakeTransfers();
  std::unique_lock guard(running.lock);
  running.changed.wait(guard, [&] { return running.all.empty(); });
  for (CURLM* multi : running.idle) curl_multi_cleanup(multi);
  running.idle.clear();
}

// Starts libcurl before the first transfer. False if it does not work.
bool StartCurl() {
  static const bool started = [] {
    if (curl_global_init(CURL_GLOBAL_DEFAULT) != CURLE_OK) return false;
    // Registered after libcurl has started: exit functions run in reverse order, so transfers end before the libraries
    // that libcurl uses are cleaned up.
    std::atexit(EndTransfers);
    return true;
  }();
  return started;
}

}  // namespace

void TransferControl::Stop() {
  stopped_ = true;
  WakeTransfers();
}

void TransferControl::SetPaused(bool paused) {
  paused_ = paused;
  WakeTransfers();
}

Transfer::Transfer(const TransferControl& control) : control_(control) {
  if (!StartCurl()) return;
  Running& running = GetRunning();
  std::lock_guard guard(running.lock);
  if (running.ended) return;
  multi_ = running.idle.erase(connections.multi) ? connections.multi : curl_multi_init();
  if (!multi_) return;
  running.all.insert(multi_);
  easy_ = curl_easy_init();
}

Transfer::~Transfer() {
  if (!multi_) return;
  if (easy_) {
    curl_multi_remove_handle(multi_, easy_);
    curl_easy_cleanup(easy_);
    curl_slist_free_all(headers_);
  }
  Running& running = GetRunning();
  std::lock_guard guard(running.lock);
  running.all.erase(multi_);
  if (running.ended || running.idle.contains(connections.multi)) {
    curl_multi_cleanup(multi_);
  } else {
    running.idle.insert(connections.multi = multi_);
  }
  running.changed.notify_all();
}

void Transfer::AddHeader(const std::string& line) {
  headers_ = curl_slist_append(headers_, line.c_str());
  Set(CURLOPT_HTTPHEADER, headers_);
}

bool Transfer::MustEnd() const {
  return control_.IsStopped() || GetRunning().ended;
}

Transfer::Clock::duration Transfer::WaitWhilePaused() const {
  if (!control_.IsPaused()) return {};
  const auto start = Clock::now();
  std::unique_lock guard(GetRunning().lock);
  GetRunning().changed.wait(guard, [&] { return !control_.IsPaused() || MustEnd(); });
  return Clock::now() - start;
}

CURLcode Transfer::Run(Clock::duration longest, Clock::duration longestSilence) {
  curl_multi_add_handle(multi_, easy_);
  auto start = Clock::now(), lastByte = start;
  curl_off_t received = 0;
  for (int running = 1;;) {
    const auto held = WaitWhilePaused();
    start += held;
    lastByte += held;
    if (MustEnd()) return CURLE_ABORTED_BY_CALLBACK;

    curl_multi_perform(multi_, &running);
    if (!running) break;

    const auto now = Clock::now();
    const auto bytes = Get<curl_off_t>(CURLINFO_SIZE_DOWNLOAD_T);
    if (std::exchange(received, bytes) != bytes) lastByte = now;
    const Clock::duration left = std::min(start + longest, lastByte + longestSilence) - now;
    if (left <= left.zero()) return CURLE_OPERATION_TIMEDOUT;
    const auto wait = std::chrono::ceil<std::chrono::milliseconds>(std::min<Clock::duration>(left, kMaxWait));
    curl_multi_poll(multi_, nullptr, 0, static_cast<int>(wait.count()), nullptr);
  }
  int others = 0;
  const CURLMsg* message = curl_multi_info_read(multi_, &others);
  return message ? message->data.result : CURLE_FAILED_INIT;
}
