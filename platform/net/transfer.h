// One request with libcurl, which other threads can pause and stop. For the sources of this folder only.
#pragma once

#include <curl/curl.h>

#include <chrono>
#include <string>

#include "platform/net/control.h"

class Transfer {
 public:
  using Clock = std::chrono::steady_clock;

  explicit Transfer(const TransferControl& control);
  Transfer(const Transfer&) = delete;
  Transfer& operator=(const Transfer&) = delete;
  ~Transfer();

  bool IsOpen() const { return easy_; }

  template <class Value>
  void Set(CURLoption option, Value value) {
    static_assert(sizeof value == sizeof(long), "libcurl takes pointers and long numbers only");
    curl_easy_setopt(easy_, option, value);
  }
  template <class Value>
  Value Get(CURLINFO info) const {
    Value value = {};
    curl_easy_getinfo(easy_, info, &value);
    return value;
  }

  void AddHeader(const std::string& line);

  // Gives up after `longest`, or if no byte has come for `longestSilence`. Pauses count for neither.
  CURLcode Run(Clock::duration longest, Clock::duration longestSilence);

 private:
  Clock::duration WaitWhilePaused() const;
  bool MustEnd() const;

  const TransferControl& control_;
  CURLM* multi_ = nullptr;
  CURL* easy_ = nullptr;
  curl_slist* headers_ = nullptr;
};
