// Lets a program run once for each user and display. The system keeps the lock, and ends it with its holder.
#pragma once

#include <functional>
#include <string>

#include "platform/base/types.h"

class SingleInstance {
 public:
  explicit SingleInstance(const std::string& name);
  SingleInstance(const SingleInstance&) = delete;
  SingleInstance& operator=(const SingleInstance&) = delete;
  ~SingleInstance();

  bool IsFirst() const { return isFirst_; }
  void CallFirst() const;                          // for a later one; never waits
  void AnswerCalls(std::function<void()> answer);  // for the first one: each time, on a thread of its own

 private:
  std::string path_;  // of the lock; the socket lies beside it
  int lock_ = -1, socket_ = -1;
  bool isFirst_ = true;
  HANDLE listener_ = nullptr;
};
