// Uses the dialogs that the tested code opens and waits for.
#pragma once

#include <gtest/gtest.h>

#include <deque>
#include <optional>

#include "platform/base/clock.h"
#include "platform/classes/dialog.h"
#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"

namespace controls {

// Does the steps in their order, each as soon as its condition is true, also in dialogs that open meanwhile. A
// condition that stays false fails the test: then the other steps are dropped, and every dialog is closed until there
// are new steps.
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
  void ClearSteps() { steps_.clear(); }  // drops the remaining steps

 private:
  struct Step {
    Condition condition;
    Work work;
    std::optional<DWORD> awaitedSince;
  };
  void Look() {
    constexpr int kSure = 3;  // checks in a row: a window that was seen once may be closing
    if (looking_) return;     // a condition may handle messages, and so call this again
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
    ADD_FAILURE() << "Step " << done_ + 1 << " of the user did not come.";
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
