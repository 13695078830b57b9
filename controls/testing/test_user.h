// The person in front of a dialog that the tested code opens and waits for.
#pragma once

#include <gtest/gtest.h>

#include <deque>
#include <optional>

#include "platform/base/clock.h"
#include "platform/classes/dialog.h"
#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"

namespace controls {

// Does one thing after the other, each as soon as it can be done; also inside the dialogs that open on the way. A step
// that does not come fails the test: the person forgets the others and closes every dialog, until there are new steps.
class TestUser {
 public:
  using Condition = std::function<bool()>;
  using Work = std::function<void()>;

  TestUser() {
    window_.handler = [this](HWND, UINT message, WPARAM, LPARAM) -> std::optional<LRESULT> {
      if (message != WM_TIMER) return {};
      Look();
      return 0;
    };
    SetTimer(window_, 1, 10, nullptr);
  }

  TestUser& When(Condition condition, Work work) {
    leaves_ = false;
    steps_.push_back({std::move(condition), std::move(work)});
    return *this;
  }
  TestUser& Then(Work work) {
    return When([] { return true; }, std::move(work));
  }
  void ClearSteps() { steps_.clear(); }  // what is not done yet

 private:
  struct Step {
    Condition condition;
    Work work;
    std::optional<DWORD> awaitedSince;
  };
  void Look() {
    constexpr int kSure = 3;  // looks: what is there for a moment only may be about to close
    if (looking_) return;     // to look at the screen deals with messages
    if (leaves_) return CloseDialog();
    if (steps_.empty()) return;
    looking_ = true;
    const bool isTrue = steps_.front().condition();
    looking_ = false;
    if (!isTrue) return Wait();
    if (++seen_ < kSure) return;
    seen_ = 0;
    ++done_;
    const Work work = std::move(steps_.front().work);
    steps_.pop_front();
    work();
  }
  void Wait() {
    seen_ = 0;
    std::optional<DWORD>& since = steps_.front().awaitedSince;
    if (!since) since = GetTickCount();
    if (GetTickCount() - *since < patience_) return;
    ADD_FAILURE() << "Step " << done_ + 1 << " of the person did not come.";
    ClearSteps();
    leaves_ = true;
    patience_ = kAtOnce;
  }
  static void CloseDialog() {
    CWnd* window = CWnd::GetActiveWindow();
    while (window && !DynamicDownCast<CDialog>(window)) window = window->GetParent();
    if (window) static_cast<CDialog*>(window)->EndDialog(IDCANCEL);
  }

  TestWindow window_{0, CRect(), HWND_MESSAGE};
  std::deque<Step> steps_;
  DWORD patience_ = kPatience;
  int done_ = 0, seen_ = 0;
  bool looking_ = false, leaves_ = false;
};

}  // namespace controls
