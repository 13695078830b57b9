// Lets a program run once for each user and display. The system keeps the lock, and ends it with its holder.
#pragma once

#include <string>

#include "platform/window/window.h"

class SingleInstance {
 public:
  explicit SingleInstance(const std::string& name);
  SingleInstance(const SingleInstance&) = delete;
  SingleInstance& operator=(const SingleInstance&) = delete;
  ~SingleInstance();

  bool IsFirst() const { return isFirst_; }
  void CallFirst() const;                       // for a later one; never waits
  void PostCallsTo(HWND window, UINT message);  // for the first one: whenever a later one calls

 private:
  std::string path_;  // of the lock; the socket lies beside it
  int lock_ = -1, socket_ = -1;
  bool isFirst_ = true;
  HANDLE listener_ = nullptr;
};
