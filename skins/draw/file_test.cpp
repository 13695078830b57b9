#include "skins/draw/file.h"

#include <gtest/gtest.h>

#include "skins/draw/fault.h"

TEST(WriteFile, AFullDiskStopsTheBuild) {
  EXPECT_THROW(draw::WriteFile("/dev/full", "text"), draw::Fault);
}
