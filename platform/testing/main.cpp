#include <gtest/gtest.h>
#include <signal.h>
#include <unistd.h>

#include <cstdlib>

#include "platform/qt/start.h"

int main(int argc, char** argv) {
  setenv("QT_QPA_PLATFORM", "offscreen", 0);
  setenv("QT_IM_MODULE", "compose", 1);  // the desktop's own input method has a thread, which a forked test lacks
  testing::InitGoogleTest(&argc, argv);
  if (GTEST_FLAG_GET(list_tests)) return RUN_ALL_TESTS();  // the build lists the tests
  // Crashes a hanging test before CTest would kill it, so that the sanitizers print where it waits.
  if (const char* seconds = std::getenv("SUITE_TEST_SECONDS")) {
    signal(SIGALRM, [](int) { raise(SIGSEGV); });
    alarm(static_cast<unsigned>(std::atoi(seconds)));
  }
  Platform platform(argc, argv);
  return RUN_ALL_TESTS();
}
