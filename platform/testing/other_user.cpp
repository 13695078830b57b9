/*
 * Hands a folder tree to another user id and runs checks under that id in a forked child, whose
 * exit code carries the result back.
 */
#include "platform/testing/other_user.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>

#include "platform/files/path.h"

namespace {
constexpr uid_t kOther = 54321;  // any unused number
}

bool GiveToOtherUser(const CString& folder) {
  const std::filesystem::path top = ToMachinePath(folder);
  // `lchown` changes a link itself, not the file it points to.
  if (geteuid() != 0 || lchown(top.c_str(), kOther, kOther) != 0) return false;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(top))
    if (lchown(entry.path().c_str(), kOther, kOther) != 0) return false;
  return true;
}

void RunAsOtherUser(const std::function<void()>& work) {
  std::fflush(nullptr);  // or the child would print it again
  const pid_t child = fork();
  if (child == 0) {
    // The group goes first: without root's user id the process could no longer change it.
    const bool isOther = setresgid(kOther, kOther, kOther) == 0 && setresuid(kOther, kOther, kOther) == 0;
    EXPECT_TRUE(isOther);
    if (isOther) work();
    std::fflush(nullptr);
    _exit(testing::Test::HasFailure());
  }
  int status = -1;
  waitpid(child, &status, 0);
  // A child that crashes gives a status other than 0 too.
  EXPECT_EQ(status, 0) << "as another user";
}
