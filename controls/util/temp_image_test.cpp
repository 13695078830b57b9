#include "controls/util/temp_image.h"

#include <gtest/gtest.h>

#include <future>
#include <set>

namespace controls {
namespace {

TEST(TempImage, EachPathIsNew) {
  const auto makeNames = [] {
    std::vector<CString> names;
    for (int i = 0; i < 1000; ++i) names.push_back(MakeTempPath());
    return names;
  };
  auto others = std::async(std::launch::async, makeNames);
  std::set<CString> names;
  for (const CString& name : makeNames()) names.insert(name);
  for (const CString& name : others.get()) names.insert(name);
  EXPECT_EQ(names.size(), 2000u);
}

}  // namespace
}  // namespace controls
