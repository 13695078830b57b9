#include "controls/util/md5.h"

#include <gtest/gtest.h>

#include <fstream>

#include "platform/testing/folder.h"

namespace controls {
namespace {

TEST(Md5, DigestsOfKnownMessages) {
  const struct {
    std::string message;
    const char* digest;
  } cases[] = {
      {"", "d41d8cd98f00b204e9800998ecf8427e"},
      {"abc", "900150983cd24fb0d6963f7d28e17f72"},
      {std::string(55, 'a'), "ef1772b6dff9a122358552954ad0df65"},
      {std::string(56, 'a'), "3b0c8ac703f828b04c6c197006d17218"},
      {std::string(63, 'a'), "b06521f39153d618550606be297466d5"},
      {std::string(64, 'a'), "014842d480b571495a4a0363793f7367"},
  };
  const TestFolder folder;
  for (const auto& c : cases) {
    EXPECT_EQ(MD5(c.message).toString(), c.digest) << c.message.size();

    MD5 pieces;
    const uint8_t* const bytes = pieces.digest();
    for (const char character : c.message) {
      EXPECT_EQ(pieces.digest(), bytes);  // more bytes may follow
      pieces.update(&character, 1);
    }
    EXPECT_EQ(pieces.toString(), c.digest) << c.message.size();

    std::ifstream file(ToMachinePath(folder.Write(L"a", c.message)));
    EXPECT_EQ(MD5(file).toString(), c.digest) << c.message.size();
    EXPECT_FALSE(file.is_open());
  }
  std::ifstream missing(ToMachinePath(folder / L"missing"));
  EXPECT_EQ(MD5(missing).toString(), MD5().toString());
}

}  // namespace
}  // namespace controls
