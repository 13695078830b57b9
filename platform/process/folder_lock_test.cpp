/*
 * Tests the lock against real files and processes: what a second taker is told, the rights of the
 * lock file, folders where it cannot be created, and the release when a holder is killed.
 */
#include "platform/process/folder_lock.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/files/path.h"
#include "platform/testing/folder.h"

TEST(FolderLock, ReportsWhatAnotherOneDoesThere) {
  const struct {
    FolderUse use;
    FolderState seen;
  } cases[] = {{FolderUse::kUpdate, FolderState::kBeingUpdated}, {FolderUse::kWork, FolderState::kAtWork}};
  const TestFolder folder;
  const std::string path = ToMachinePath(folder.GetPath());
  for (const auto& c : cases) {
    // Two objects in one process do compete, since flock belongs to each opening of the file, not
    // to the process. Both end with the round, which frees the folder for the next case.
    FolderLock first, later;
    EXPECT_EQ(first.Take(path, c.use), FolderState::kOurs);
    EXPECT_EQ(later.Take(path, FolderUse::kWork), c.seen);
    first.Release();
    EXPECT_EQ(later.Take(path, FolderUse::kWork), FolderState::kOurs);
  }
}

// The lock file of a start as root must not keep other users out.
TEST(FolderLock, ServesEveryUserFromThenOn) {
  const TestFolder folder;
  // With this mask, open alone would create the file with 0600; the fchmod in Take has to widen
  // it.
  const mode_t before = umask(077);
  EXPECT_EQ(FolderLock().Take(ToMachinePath(folder.GetPath()), FolderUse::kWork), FolderState::kOurs);
  umask(before);
  struct stat file {};
  ASSERT_EQ(stat(ToMachinePath(folder / L"suite.lock").c_str(), &file), 0);
  EXPECT_EQ(file.st_mode & 0777, 0666u);
}

TEST(FolderLock, NeedsAFolderThatCanBeWrittenIn) {
  const TestFolder folder;
  folder.Write(L"suite.lock\\x", "");  // keeps even root from creating the file
  for (const CString& path : {folder.GetPath(), folder / L"missing"}) {
    EXPECT_EQ(FolderLock().Take(ToMachinePath(path), FolderUse::kWork), FolderState::kNotWritable);
  }
}

// The killed holder has started a program that still runs.
TEST(FolderLock, EndsWithAHolderThatIsKilled) {
  const TestFolder folder;
  const std::string path = ToMachinePath(folder.GetPath());
  int ends[2];
  ASSERT_EQ(pipe(ends), 0);
  const pid_t holder = fork();
  if (holder == 0) {
    FolderLock lock;
    if (lock.Take(path, FolderUse::kUpdate) != FolderState::kOurs) _exit(1);
    if (fork() == 0) {
      dup2(ends[1], STDOUT_FILENO);
      // The shell prints its own process number, which sleep keeps after exec. Once the line
      // arrives, the holder has the lock and the started program has passed exec, where its copy
      // of the lock file is closed.
      execlp("sh", "sh", "-c", "echo $$; exec sleep 20", nullptr);
      _exit(1);
    }
    pause();
  }
  char text[20] = {};
  ASSERT_GT(read(ends[0], text, sizeof text - 1), 0);
  const pid_t started = atoi(text);

  FolderLock next;
  EXPECT_EQ(next.Take(path, FolderUse::kWork), FolderState::kBeingUpdated);
  kill(holder, SIGKILL);
  // Waits until the holder is really gone, and its files closed, before the lock is tried again.
  waitpid(holder, nullptr, 0);
  EXPECT_EQ(next.Take(path, FolderUse::kWork), FolderState::kOurs);
  // Success shows that the started program had not gone when the lock became free.
  EXPECT_EQ(kill(started, SIGKILL), 0);
  close(ends[0]);
  close(ends[1]);
}
