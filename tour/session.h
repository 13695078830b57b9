// Replaces the desktop's session manager for tests of the log-out. Programs that are started while it exists belong to
// its session.
#pragma once

#include <memory>
#include <thread>

class Session {
 public:
  Session();
  ~Session();
  Session(const Session&) = delete;
  Session& operator=(const Session&) = delete;

  enum Answer { kNone, kMayEnd, kCancelled };
  void LogOut();             // asks all programs of the session
  Answer GetAnswer() const;  // the answer to the last log-out

  struct State;

 private:
  const std::unique_ptr<State> state_;
  std::thread thread_;
};
