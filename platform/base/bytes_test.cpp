/*
 * Checks both byte orders and reading past the end.
 */
#include "platform/base/bytes.h"

#include <gtest/gtest.h>

namespace {

using namespace std::string_literals;

TEST(Bytes, HoldNumbersInBothOrders) {
  EXPECT_EQ(ToLittle(0x12F4u), "\xF4\x12\0\0"s);
  EXPECT_EQ(ToBig(0x12F4u), "\0\0\x12\xF4"s);
  EXPECT_EQ(ReadLittle<uint16_t>("a\xF4\x12"s, 1), 0x12F4);
  EXPECT_EQ(ReadBig<uint64_t>(ToBig(uint64_t{0xFEDCBA9876543210})), 0xFEDCBA9876543210);
}

TEST(Bytes, BehindTheEndAreZeros) {
  EXPECT_EQ(ReadLittle<uint32_t>("\xF4\x12"s), 0x12F4u);
  // The missing bytes are the least significant ones here, so those present move to the top,
  // unlike in little order.
  EXPECT_EQ(ReadBig<uint32_t>("\x12\xF4"s), 0x12F40000u);
  EXPECT_EQ(ReadBig<uint32_t>("\x12"s, 5), 0u);
}

}  // namespace
