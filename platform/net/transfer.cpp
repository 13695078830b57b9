#include "platform/net/transfer.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>
#include <set>
#include <utility>

namespace {

constexpr auto kLongestWait = std::chrono::minutes(1);

// Never destroyed: threads may outlive `main`.
struct Running {
  std::mutex lock;
  std::condition_variable changed;
  std::set<CURLM*> all;
  std::set<CURLM*> resting;  // with their connections, until the next transfer of the same thread
  std::atomic<bool> ended = false;
};
Running& GetRunning() {
  static Running& running = *new Running;
  return running;
}

// Of this thread. They end with it.
struct Connections {
  CURLM* multi = nullptr;

  ~Connections() {
    Running& running = GetRunning();
    std::lock_guard guard(running.lock);
    if (running.resting.erase(multi)) GetCurl()->multiCleanup(multi);
  }
};
thread_local Connections connections;

// All look at their controls again.
void WakeTransfers() {
  Running& running = GetRunning();
  std::lock_guard guard(running.lock);
  for (CURLM* multi : running.all) GetCurl()->wakeUp(multi);
  running.changed.notify_all();
}

}  // namespace

void EndTransfers() {
  Running& running = GetRunning();
  running.ended = true;
  WakeTransfers();
  std::unique_lock guard(running.lock);
  running.changed.wait(guard, [&] { return running.all.empty(); });
  for (CURLM* multi : running.resting) GetCurl()->multiCleanup(multi);
  running.resting.clear();
}

void TransferControl::Stop() {
  stopped_ = true;
  WakeTransfers();
}

void TransferControl::SetPaused(bool paused) {
  paused_ = paused;
  WakeTransfers();
}

Transfer::Transfer(const TransferControl& control) : control_(control), curl_(GetCurl()) {
  Running& running = GetRunning();
  std::lock_guard guard(running.lock);
  if (!curl_ || running.ended) return;
  multi_ = running.resting.erase(connections.multi) ? connections.multi : curl_->multiInit();
  if (!multi_) return;
  running.all.insert(multi_);
  easy_ = curl_->easyInit();
}

Transfer::~Transfer() {
  if (!multi_) return;
  if (easy_) {
    curl_->remove(multi_, easy_);
    curl_->easyCleanup(easy_);
    curl_->freeList(headers_);
  }
  Running& running = GetRunning();
  std::lock_guard guard(running.lock);
  running.all.erase(multi_);
  if (running.ended || running.resting.contains(connections.multi)) {
    curl_->multiCleanup(multi_);
  } else {
    running.resting.insert(connections.multi = multi_);
  }
  running.changed.notify_all();
}

void Transfer::AddHeader(const std::string& line) {
  headers_ = curl_->append(headers_, line.c_str());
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
  curl_->add(multi_, easy_);
  auto start = Clock::now(), lastByte = start;
  curl_off_t received = 0;
  for (int running = 1;;) {
    const auto held = WaitWhilePaused();
    start += held;
    lastByte += held;
    if (MustEnd()) return CURLE_ABORTED_BY_CALLBACK;

    curl_->perform(multi_, &running);
    if (!running) break;

    const auto now = Clock::now();
    const auto bytes = Get<curl_off_t>(CURLINFO_SIZE_DOWNLOAD_T);
    if (std::exchange(received, bytes) != bytes) lastByte = now;
    const Clock::duration left = std::min(start + longest, lastByte + longestSilence) - now;
    if (left <= left.zero()) return CURLE_OPERATION_TIMEDOUT;
    const auto wait = std::chrono::ceil<std::chrono::milliseconds>(std::min<Clock::duration>(left, kLongestWait));
    curl_->poll(multi_, nullptr, 0, static_cast<int>(wait.count()), nullptr);
  }
  int others = 0;
  const CURLMsg* message = curl_->readInfo(multi_, &others);
  return message ? message->data.result : CURLE_FAILED_INIT;
}
