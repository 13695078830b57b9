/*
 * Replaces files in a TestFolder and then checks their contents and the names in the folder, which
 * would reveal a forgotten temporary file. Writers are stopped in different ways: by writes that
 * FailFromWrite makes fail, by a missing `Commit`, and by a forked child that exits without
 * destructors. Threads compete for one target in the last test.
 */
#include "platform/files/replace.h"

#include <gmock/gmock.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "platform/files/tree.h"
#include "platform/testing/folder.h"
#include "platform/testing/other_user.h"
#include "platform/testing/writes.h"

namespace {

using testing::ElementsAre;
namespace fs = std::filesystem;

// Gives 0 if the file does not exist, since `status` starts zeroed. Follows links.
mode_t ModeOf(const CString& path) {
  struct stat status = {};
  stat(ToMachinePath(path).c_str(), &status);
  return status.st_mode & 0777;
}

TEST(Replace, KeepsPermissionsAndLinks) {
  const TestFolder folder;
  const CString file = folder.Write(L"real\\a.theme", "old"), link = folder / L"link";
  chmod(ToMachinePath(file).c_str(), 0640);
  // The link is relative, so it must be resolved from its own folder. Renaming onto the link
  // itself would turn it into a plain file.
  fs::create_symlink("real/a.theme", ToMachinePath(link));
  ASSERT_TRUE(ReplaceWholeFile(link, "new"));
  EXPECT_EQ(folder.Read(L"real\\a.theme"), "new");
  EXPECT_EQ(ModeOf(file), 0640u);
  EXPECT_TRUE(fs::is_symlink(ToMachinePath(link)));
  EXPECT_THAT(folder.GetNames(), ElementsAre(L"link", L"real", L"real\\a.theme"));
}

TEST(Replace, AFailedOrAbandonedOneLeavesTheOldFile) {
  const TestFolder folder;
  const CString path = folder.Write(L"a", "old");
  // The number is the first write that fails; with 0 both succeed. A failure is remembered, so
  // after 1 the second write fails too.
  for (const int failing : {1, 2, 0}) {
    FailFromWrite(failing);
    FileReplacement file(path);
    const bool first = file.Write("n", 1), second = file.Write("ew", 2);
    EXPECT_EQ(first, failing != 1);
    EXPECT_EQ(second, failing == 0);
    // With 0, `Commit` would succeed and replace the "old" that is expected below. Leaving it out
    // tests the destructor.
    if (failing != 0) {
      EXPECT_FALSE(file.Commit());
    }
    FailFromWrite(0);
  }
  EXPECT_EQ(folder.Read(L"a"), "old");
  EXPECT_THAT(folder.GetNames(), ElementsAre(L"a"));

  SetFileAttributes(path, FILE_ATTRIBUTE_READONLY);
  EXPECT_FALSE(ReplaceWholeFile(path, "new"));
  EXPECT_EQ(GetLastError(), ERROR_ACCESS_DENIED);
  // A missing target is accepted, but `Lock` cannot open a missing folder and does not create it.
  EXPECT_FALSE(ReplaceWholeFile(folder / L"missing\\a", "new"));
  EXPECT_EQ(GetLastError(), ERROR_FILE_NOT_FOUND);
  EXPECT_FALSE(ReplaceWholeFile(folder.GetPath(), "new"));
}

TEST(Replace, TheNextWriterRemovesWhatAKilledOneHasLeft) {
  const TestFolder folder;
  const CString path = folder.Write(L"a", "old");
  const pid_t child = fork();
  if (child == 0) {
    FileReplacement file(path);
    // Longer than "new" on purpose: if the next writer did not empty the leftover, the result
    // would be "newong half of the new one".
    file.Write("a long half of the new one", 26);
    _exit(0);  // as if killed: no destructor runs
  }
  waitpid(child, nullptr, 0);
  EXPECT_EQ(folder.Read(L"a"), "old");
  // The old file and the temporary one beside it.
  EXPECT_EQ(folder.GetNames().size(), 2u);
  ASSERT_TRUE(ReplaceWholeFile(path, "new"));
  EXPECT_EQ(folder.Read(L"a"), "new");
  EXPECT_THAT(folder.GetNames(), ElementsAre(L"a"));
}

TEST(Replace, WhatRootMakesBelongsToTheOwnerOfTheFolder) {
  const TestFolder folder;
  if (!GiveToOtherUser(folder.GetPath())) GTEST_SKIP() << "only root can become another user";
  ASSERT_TRUE(CreateDirectoryPath(folder / L"a\\b"));
  ASSERT_TRUE(ReplaceWholeFile(folder / L"a\\b\\whole", "of root"));
  const pid_t child = fork();
  if (child == 0) {
    FileReplacement half(folder / L"a\\b\\half");
    _exit(0);  // as if killed
  }
  waitpid(child, nullptr, 0);
  // The user can reopen the leftover of "half" only because `Lock` gives the file away as soon as
  // it is made.
  RunAsOtherUser([&] {
    for (const wchar_t* name : {L"a\\b\\whole", L"a\\b\\half"})
      EXPECT_TRUE(ReplaceWholeFile(folder / name, "of the user")) << ToUtf8(name);
    DeleteDirectoryTree(folder / L"a", true);
    EXPECT_FALSE(PathFileExists(folder / L"a"));
  });
}

TEST(Replace, ManyWritersNeverMix) {
  const TestFolder folder;
  // 80 characters of 3 bytes are 240 bytes; the temporary name adds 5 and stays below the limit of
  // 255.
  const CString path = folder / std::wstring(80, L'字').c_str();  // almost as long as a name can be
  std::vector<std::thread> writers;
  for (const char character : {'a', 'b', 'c', 'd'}) {
    writers.emplace_back([&path, character] {
      for (int i = 0; i < 20; ++i) {
        FileReplacement file(path);
        for (int part = 0; part < 10; ++part) file.Write(std::string(100, character).data(), 100);
        EXPECT_TRUE(file.Commit(false));
      }
    });
  }
  for (std::thread& writer : writers) writer.join();
  std::string bytes;
  ASSERT_TRUE(ReadWholeFile(path, bytes));
  // Any of the writers may be the last, but all 1000 bytes must come from the same one.
  EXPECT_EQ(bytes, std::string(1000, bytes[0]));
  EXPECT_EQ(folder.GetNames().size(), 1u);
}

}  // namespace
