#include <gtest/gtest.h>

#include <cstdlib>

#include "platform/qt/start.h"

int main(int argc, char** argv) {
  setenv("QT_QPA_PLATFORM", "offscreen", 0);
  testing::InitGoogleTest(&argc, argv);
  if (GTEST_FLAG_GET(list_tests)) return RUN_ALL_TESTS();  // the build asks for their names
  Platform platform(argc, argv);
  return RUN_ALL_TESTS();
}
