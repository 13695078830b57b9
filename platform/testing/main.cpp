#include <gtest/gtest.h>

#include <cstdlib>

#include "platform/qt/start.h"

int main(int argc, char** argv) {
  setenv("QT_QPA_PLATFORM", "offscreen", 0);  // also while the build asks for the names of the tests
  testing::InitGoogleTest(&argc, argv);
  Platform platform(argc, argv);
  return RUN_ALL_TESTS();
}
