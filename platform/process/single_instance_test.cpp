/*
 * Runs several instances inside one process, which works because flock ties a lock to each opening
 * of the file, not to the process. The fixture points XDG_RUNTIME_DIR at a test folder, and the
 * constructor reads the environment anew each time, so a test chooses the display and the folder
 * by setting variables between two constructions.
 */
#include "platform/process/single_instance.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <optional>

#include "platform/files/path.h"
#include "platform/testing/driver.h"
#include "platform/testing/folder.h"
#include "platform/testing/other_user.h"

namespace {

struct SingleInstanceTest : testing::Test {
  SingleInstanceTest() { setenv("XDG_RUNTIME_DIR", ToMachinePath(folder.GetPath()).c_str(), 1); }
  TestFolder folder;
};

}  // namespace

TEST_F(SingleInstanceTest, ALaterOneCallsTheFirst) {
  // Declared outside the block, since the listener thread can still add to it until the destructor
  // of `first` has joined that thread.
  std::atomic<int> calls = 0;
  {
    SingleInstance first("program");
    EXPECT_TRUE(first.IsFirst());
    first.AnswerCalls([&] { ++calls; });
    for (int start = 1; start <= 2; ++start) {
      const SingleInstance later("program");
      EXPECT_FALSE(later.IsFirst());
      later.CallFirst();
      EXPECT_TRUE(PumpUntil([&] { return calls == start; }));
    }
    setenv("DISPLAY", ":7", 1);
    EXPECT_TRUE(SingleInstance("program").IsFirst());  // on another display
    unsetenv("DISPLAY");
  }
  EXPECT_TRUE(SingleInstance("program").IsFirst());
}

TEST_F(SingleInstanceTest, RecognisesADisplayByEachOfItsNames) {
  // ":7.0" is cut to ":7", the name that `first` has locked. In "desk.home:7" the search for a dot
  // starts at the colon, so the dot before it does not cut the name.
  const struct {
    const char *display, *wayland;
    bool isFirst;
  } cases[] = {{":7.0", "", false},
               {":7", "wayland-0", false},
               {"desk.home:7", "", true},
               {":8", "wayland-0", true},
               {"", "wayland-0", true}};
  setenv("DISPLAY", ":7", 1);
  const SingleInstance first("program");
  for (const auto& c : cases) {
    setenv("DISPLAY", c.display, 1);
    setenv("WAYLAND_DISPLAY", c.wayland, 1);
    EXPECT_EQ(SingleInstance("program").IsFirst(), c.isFirst) << c.display << ", " << c.wayland;
  }
  unsetenv("DISPLAY");
  unsetenv("WAYLAND_DISPLAY");
}

TEST_F(SingleInstanceTest, NeedsNoRuntimeFolder) {
  setenv("XDG_RUNTIME_DIR", ToMachinePath(folder / L"missing").c_str(), 1);
  const SingleInstance first("program");
  EXPECT_FALSE(SingleInstance("program").IsFirst());
}

TEST_F(SingleInstanceTest, TheLockStaysWithItsHolder) {
  std::optional<SingleInstance> first(std::in_place, "program");
  int started[2];  // closed when the child has started another program
  ASSERT_EQ(pipe2(started, O_CLOEXEC), 0);
  const pid_t child = fork();
  if (child == 0) {
    execlp("sleep", "sleep", "20", nullptr);
    _exit(1);
  }
  // Otherwise the pipe would keep a writer in the parent, and the read below would never end.
  close(started[1]);
  char nothing;
  EXPECT_EQ(read(started[0], &nothing, 1), 0);
  close(started[0]);
  // fork() has copied the lock's descriptor, so the lock would outlive this call if exec had not
  // closed the copy.
  first.reset();
  EXPECT_TRUE(SingleInstance("program").IsFirst());
  kill(child, SIGKILL);
  waitpid(child, nullptr, 0);
}

TEST_F(SingleInstanceTest, AStartAsRootCanBeCalledAndDoesNotTakeTheLockAway) {
  if (!GiveToOtherUser(folder.GetPath())) GTEST_SKIP() << "only root can become another user";
  {
    std::atomic<bool> isCalled = false;
    SingleInstance ofRoot("program");
    EXPECT_TRUE(ofRoot.IsFirst());
    ofRoot.AnswerCalls([&] { isCalled = true; });
    RunAsOtherUser([] { SingleInstance("program").CallFirst(); });
    EXPECT_TRUE(PumpUntil([&] { return isCalled.load(); }));
  }
  RunAsOtherUser([] {
    const SingleInstance first("program");
    EXPECT_TRUE(first.IsFirst());
    // An instance that cannot open the lock file also counts as first, so only this refusal proves
    // that the lock is held.
    EXPECT_FALSE(SingleInstance("program").IsFirst());
  });
}
