/*
 * Moves three new files into a test folder and checks that they arrive together or not at all. The
 * fixture covers a read-only old file with an older backup, a new file whose folders are missing,
 * and a plain old file. GetContents joins the three, so that one comparison shows the whole state.
 * Failures come from bad entries in the list of files and from a child killed halfway.
 */
#include "platform/files/replace_with_backup.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/files/files.h"
#include "platform/testing/folder.h"
#include "platform/testing/renamings.h"

namespace {

struct ReplaceWithBackupTest : testing::Test {
  // Must stay the first member: `read` and `list` are initialised from it.
  TestFolder folder;
  const CString read = folder.Write(L"a.png", "old a"), list = folder / L"list";
  std::vector<NewFile> files;

  ReplaceWithBackupTest() {
    Prepare();
    folder.Write(L"a.png.bak", "older a");
    SetFileAttributes(read, FILE_ATTRIBUTE_READONLY);
  }
  // Called again before each new attempt, because a failed one loses the sources it has already
  // moved.
  void Prepare() {
    files = {
        {folder.Write(L"temp\\1", "new a"), read},
        {folder.Write(L"temp\\2", "new b"), folder / L"res\\deep\\b.png"},
        {folder.Write(L"temp\\3", "new c"), folder.Write(L"c.png", "old c")},
    };
  }
  // A missing file adds nothing, so "old aold c" also says that b.png is absent.
  std::string GetContents() const {
    return folder.Read(L"a.png") + folder.Read(L"res\\deep\\b.png") + folder.Read(L"c.png");
  }
};

TEST_F(ReplaceWithBackupTest, PutsAllIn) {
  folder.Write(L"res\\deep\\b.png.bak", "mine");  // no backup of ours, since `b.png` is new
  ASSERT_TRUE(ReplaceWithBackup(files, Backups::kRemove, list));
  EXPECT_EQ(folder.GetNames(), (std::vector<CString>{L"a.png", L"c.png", L"res", L"res\\deep", L"res\\deep\\b.png",
                                                     L"res\\deep\\b.png.bak", L"temp"}));
  EXPECT_EQ(GetContents(), "new anew bnew c");
}

TEST_F(ReplaceWithBackupTest, KeepsTheLastBackup) {
  ASSERT_TRUE(ReplaceWithBackup(files, Backups::kKeep, list));
  EXPECT_EQ(folder.Read(L"a.png.bak"), "old a");
  EXPECT_EQ(folder.Read(L"c.png.bak"), "old c");
}

TEST_F(ReplaceWithBackupTest, AfterAFailureAllOldFilesAreBack) {
  CreateDirectory(folder / L"folder");
  // The first two fail while files are being moved, so a.png and b.png must be undone. FindPlaces
  // refuses the other two before anything moves.
  const NewFile wrong[] = {
      {folder / L"temp\\none", folder / L"d.png"},          // a source that does not exist
      {folder / L"temp\\none", files[2].target},            // the same, noticed after the old file was renamed
      {folder.Write(L"temp\\4", "x"), folder / L"folder"},  // a folder in the file's place
      {folder.Write(L"temp\\5", "x"), folder / L"A.png"},   // a second one for the same place
  };
  for (const NewFile& each : wrong) {
    Prepare();
    std::vector<NewFile> some = {files[0], files[1], each};
    EXPECT_FALSE(ReplaceWithBackup(some, Backups::kRemove, list)) << ToUtf8(each.target);
    EXPECT_EQ(GetContents(), "old aold c");
    EXPECT_FALSE(PathFileExists(files[1].target));
    EXPECT_FALSE(PathFileExists(list));
  }
}

// The next process undoes the replacement, even if the program folder was renamed meanwhile.
TEST_F(ReplaceWithBackupTest, WhatAKilledProcessHasBegunIsUndone) {
  const pid_t process = fork();
  if (process == 0) {
    // The renamings are the list, a.png to its backup, new a, new b, and c.png to its backup. The
    // fifth does not take place, so c.png is still old and has no backup; undoing must leave it
    // alone.
    renamings = {.kills = 5};
    ReplaceWithBackup(files, Backups::kRemove, list);
    _exit(0);
  }
  int status = 0;
  waitpid(process, &status, 0);
  ASSERT_TRUE(WIFSIGNALED(status));
  ASSERT_EQ(GetContents(), "new anew bold c");
  const CString renamed = folder.GetPath() + L" renamed", moved = renamed + L"\\list";
  ASSERT_TRUE(MoveFile(folder.GetPath(), renamed));

  rlimit files;
  getrlimit(RLIMIT_NOFILE, &files);
  // With a soft limit of 0 no file can be opened, though the list still exists. Taking it for an
  // empty list would delete it and strand the backups. The hard limit stays, so the old value can
  // be restored.
  const rlimit none = {0, files.rlim_max};
  setrlimit(RLIMIT_NOFILE, &none);
  EXPECT_FALSE(UndoReplace(moved)) << "the list cannot be read";
  setrlimit(RLIMIT_NOFILE, &files);
  EXPECT_TRUE(PathFileExists(moved));

  EXPECT_TRUE(UndoReplace(moved));
  ASSERT_TRUE(MoveFile(renamed, folder.GetPath()));
  EXPECT_EQ(GetContents(), "old aold c");
  EXPECT_FALSE(PathFileExists(list));
}

}  // namespace
