// The person in front of a dialog that the tested code opens and waits for.
#pragma once

#include <deque>

#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"

namespace controls {

// Does one thing after the other, each as soon as it can be done; also inside the dialogs that open on the way.
class Person {
 public:
  using Condition = std::function<bool()>;
  using Work = std::function<void()>;

  Person() {
    window_.handler = [this](HWND, UINT message, WPARAM, LPARAM) -> std::optional<LRESULT> {
      if (message != WM_TIMER) return {};
      Look();
      return 0;
    };
    SetTimer(window_, 1, 10, nullptr);
  }

  Person& When(Condition condition, Work work) {
    steps_.push_back({std::move(condition), std::move(work)});
    return *this;
  }
  Person& Then(Work work) {
    return When([] { return true; }, std::move(work));
  }
  void Forget() { steps_.clear(); }  // what is not done yet

 private:
  struct Step {
    Condition condition;
    Work work;
  };
  void Look() {
    constexpr int kSure = 3;                 // looks: what is there for a moment only may be about to close
    if (looking_ || steps_.empty()) return;  // to look at the screen deals with messages
    looking_ = true;
    const bool isTrue = steps_.front().condition();
    looking_ = false;
    if (!isTrue) return void(seen_ = 0);
    if (++seen_ < kSure) return;
    seen_ = 0;
    const Work work = std::move(steps_.front().work);
    steps_.pop_front();
    work();
  }

  TestWindow window_{0, CRect(), HWND_MESSAGE};
  std::deque<Step> steps_;
  int seen_ = 0;
  bool looking_ = false;
};

}  // namespace controls
