#include "controls/util/encoding.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace controls {
namespace {

using Transform = CCharEncodeTransform;

template <class Character>
std::basic_string<Character> Taken(Character* buffer, int count = -1) {
  const std::basic_string<Character> text = count < 0 ? buffer : std::basic_string<Character>(buffer, count);
  free(buffer);
  return text;
}

TEST(Encoding, GoesThereAndBack) {
  for (const UINT page : {CP_ACP, CP_UTF8, CP_GBK}) {
    const std::string bytes = Taken(Transform::WcsToMBCS(L"a主题", page));
    EXPECT_EQ(bytes.size(), page == CP_GBK ? 5u : 7u);
    EXPECT_EQ(Taken(Transform::MBCSToWcs(bytes.c_str(), page)), L"a主题");
  }
  EXPECT_EQ(Taken(Transform::WcsToMBCS(L"abcdef", CP_UTF8, 3), 3), "abc") << "no zero behind it";
  EXPECT_EQ(Taken(Transform::UTF8ToMBCS("主题")), "主题");
  EXPECT_EQ(Taken(Transform::MBCSToUTF8("")), "");
}

TEST(Encoding, HexadecimalDigits) {
  EXPECT_EQ(Taken(Transform::String2Hex("abc", 3)), "616263");
  EXPECT_EQ(Taken(Transform::String2Hex("\xFF\0\x0a", 3)), "ff000a");
  EXPECT_EQ(Taken(Transform::Hex2String("616263")), "abc");
  EXPECT_EQ(Taken(Transform::Hex2String("616")), "a") << "half a byte is dropped";
  EXPECT_EQ(Taken(Transform::Hex2String("ff")), "\xFF");
  EXPECT_NE(Taken(Transform::Hex2String("FF")), "\xFF");
}

}  // namespace
}  // namespace controls
