// Lets a program run only once for each user and display. The system releases the lock when its holder ends.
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
  void CallFirst() const;  // for a later instance: makes the first one run its `answer`; never waits
  void AnswerCalls(std::function<void()> answer);  // for the first instance: an extra thread runs `answer` at each call

 private:
  std::string path_;  // of the lock file (with ".lock" added) and of the socket (with ".call")
  int lock_ = -1, socket_ = -1;
  bool isFirst_ = true;
  HANDLE listener_ = nullptr;
};
