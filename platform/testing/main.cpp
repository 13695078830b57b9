#include <gtest/gtest.h>

#include <cstdlib>

#include "platform/qt/start.h"

int main(int argc, char** argv) {
  setenv("QT_QPA_PLATFORM", "offscreen", 0);
  setenv("QT_IM_MODULE", "compose", 1);  // the desktop's own has a thread, which a forked test lacks
  testing::InitGoogleTest(&argc, argv);
  if (GTEST_FLAG_GET(list_tests)) return RUN_ALL_TESTS();  // the build asks for their names
  Platform platform(argc, argv);
  return RUN_ALL_TESTS();
}
