/*
 * Tests `LogFile` directly for renaming, a change of user and threads, then the `LOG_` functions
 * with the program's real log.
 */
#include "companions/quorle/log.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>
#include <sstream>
#include <thread>

#include "companions/quorle/log_file.h"
#include "platform/testing/folder.h"
#include "platform/testing/other_user.h"

namespace fs = std::filesystem;

namespace {

std::string Read(const fs::path& path) {
  std::ostringstream text;
  text << std::ifstream(path).rdbuf();
  return text.str();
}

class Log : public testing::Test {
 protected:
  ~Log() override { fs::remove_all(folder_); }

  // The process id keeps test runs at the same time apart.
  const fs::path folder_ = fs::temp_directory_path() / ("log " + std::to_string(getpid()));
  const fs::path path_ = folder_ / "log" / "Tavrix.log";
};

}  // namespace

TEST_F(Log, OnlyTheLastFullFileIsKept) {
  // With a limit of 10 bytes, "first" and "second" take 6 + 7 = 13 with their line ends, so the
  // file is renamed after the second. "third" and "4" take 8 and stay until "sixth" makes it 14.
  LogFile log(path_, 10);
  for (const char* line : {"first", "second", "third", "4"}) log.Write(line);
  EXPECT_EQ(Read(folder_ / "log" / "Tavrix.old.log"), "first\nsecond\n");
  EXPECT_EQ(Read(path_), "third\n4\n");
  log.Write("sixth");
  EXPECT_EQ(Read(folder_ / "log" / "Tavrix.old.log"), "third\n4\nsixth\n");
  EXPECT_FALSE(fs::exists(path_));
}

TEST_F(Log, GoesOnAfterAStartAsRoot) {
  const TestFolder program;
  if (!GiveToOtherUser(program.GetPath())) GTEST_SKIP() << "only root can become another user";
  const fs::path log = ToMachinePath(program / L"log");
  LogFile(log / "Tavrix.log").Write("of root");
  RunAsOtherUser([&] {
    LogFile(log / "Tavrix.log").Write("of the user");
    LogFile(log / "Pellor.log").Write("of the user");
  });
  // Read together, so that it does not matter whether the user's line was appended or began a new
  // file.
  EXPECT_EQ(Read(log / "Tavrix.old.log") + Read(log / "Tavrix.log"), "of root\nof the user\n");
  EXPECT_EQ(Read(log / "Pellor.log"), "of the user\n");
}

TEST_F(Log, EveryCallIsOneLine) {
  LogFile log(path_);
  const auto write = [&] {
    // Both `\r` and `\n` become a space, hence the two spaces expected below.
    for (int i = 0; i < 500; ++i) log.Write("two\r\nlines");
  };
  std::thread other(write);
  write();
  other.join();
  std::istringstream lines(Read(path_));
  int count = 0;
  for (std::string line; std::getline(lines, line); ++count) ASSERT_EQ(line, "two  lines");
  EXPECT_EQ(count, 1000);
}

TEST_F(Log, LiesInTheProgramFolderAndOpensByItself) {
  const fs::path program = fs::read_symlink("/proc/self/exe");
  const fs::path path = program.parent_path() / "log" / (program.stem().string() + ".log");
  fs::remove(path);

  // An earlier call may have left the file open, and lines would then go to the removed file.
  // Closing it makes the next line create a new one.
  LOG_Free();
  LOG_Error(L"文件 %s, %d%%", CString(L"a.theme"), 50);
  LOG_Free();
  LOG_Info(L"again");
  const std::string text = Read(path);
  EXPECT_NE(text.find(" error   文件 a.theme, 50%\n"), std::string::npos) << text;
  EXPECT_NE(text.find(" info    again\n"), std::string::npos) << text;
}
