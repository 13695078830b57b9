/*
 * Opens, drags and closes the launcher, first without a window manager and then with one. Each
 * step acts, polls its condition, and records the picture and the time before it judges the
 * result. The lambdas of the test refer to one process number, so they concern the launcher
 * started last.
 */
#include <gtest/gtest.h>
#include <signal.h>

#include <chrono>
#include <filesystem>
#include <fstream>

#include "platform/testing/desktop.h"

namespace fs = std::filesystem;

namespace {

const fs::path kPictures = TOUR_FOLDER;

// The programs run from a copy of their folder, as if someone had just unpacked it, and know no language.
class Tour : public testing::Test {
 protected:
  // Runs once before the tests of this class and clears the whole of TOUR_FOLDER, including
  // folders of named walks.
  static void SetUpTestSuite() {
    fs::remove_all(kPictures);
    fs::create_directories(kPictures);
    fs::copy(PROGRAM_FOLDER, kPictures / "套件 copy", fs::copy_options::recursive);
  }

  pid_t StartLauncher() { return desktop_.Start({"env", "LC_ALL=C", "--chdir=/", kPictures / "套件 copy" / "Tavrix"}); }

  // Does something, waits for what should follow, and keeps the picture in any case.
  void Step(const std::string& name, const std::function<void()>& action, const std::function<bool()>& expectation) {
    const auto start = std::chrono::steady_clock::now();
    action();
    const bool done = Desktop::WaitUntil(expectation);
    const auto time = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - start);
    desktop_.SavePicture(kPictures / (name + ".png"));
    std::ofstream(kPictures / "steps.txt", std::ios::app)
        << name << (done ? ": done, " : ": FAILED, ") << time.count() << " ms\n";
    // Comes last, so that the records exist after a failure too. ASSERT_TRUE leaves only this
    // function: the test goes on with its next step.
    ASSERT_TRUE(done) << name;
  }

  Desktop desktop_;
};

}  // namespace

TEST_F(Tour, ADesignersDay) {
  // On a screen of 1440 by 900 this is the middle: (1440 - 1031) / 2 gives 204, and (900 - 760) /
  // 2 gives 70. After the drag the corner is expected at (104, 120).
  const CRect centred(CPoint(204, 70), CSize(1031, 760));
  const CPoint title_bar(600, 100), way(-100, 50);
  pid_t launcher = 0;
  const auto open = [&] { launcher = StartLauncher(); };
  const auto drag = [&] { desktop_.Drag(title_bar, title_bar + way); };
  const auto is_centred = [&] { return desktop_.FindWindow("Velmora") == centred; };
  const auto is_moved = [&] { return desktop_.FindWindow("Velmora") == centred + way; };
  const auto is_gone = [&] { return !Desktop::IsRunning(launcher); };

  Step("01 open without a window manager", open, is_centred);
  Step("02 drag without a window manager", drag, is_moved);
  kill(launcher, SIGKILL);
  desktop_.StartWindowManager();

  Step("03 open", open, is_centred);
  Step("04 drag", drag, is_moved);
  Step(
      "05 close", [&] { desktop_.PressKey("alt+F4"); }, is_gone);
  EXPECT_EQ(Desktop::WaitForEnd(launcher), 0);
}
