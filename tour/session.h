// The desktop's session manager, as far as a log-out needs one. Programs that are started while it lives belong to its
// session.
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
  void LogOut();             // asks all of them
  Answer GetAnswer() const;  // since then

  struct State;

 private:
  const std::unique_ptr<State> state_;
  std::thread thread_;
};
