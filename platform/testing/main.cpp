#include <gtest/gtest.h>

#include "platform/qt/start.h"

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  Platform platform(argc, argv);
  return RUN_ALL_TESTS();
}
