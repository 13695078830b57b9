/*
 * Checks digests of known messages, each fed in two halves with a reading in between.
 */
#include "platform/files/digest.h"

#include <gtest/gtest.h>

#include <cstring>

namespace {

TEST(Digest, OfKnownMessages) {
  const struct {
    Digest::Kind kind;
    std::string message;
    const char* digest;
  } cases[] = {
      {Digest::kMd5, "abc", "900150983cd24fb0d6963f7d28e17f72"},
      {Digest::kSha256, "", "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855"},
      {Digest::kSha256, "abc", "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad"},
      {Digest::kSha256, std::string(1000000, 'a'), "cdc76e5c9914fb9281a1c7e284d73e67f1809a48a497200e046d39ccc7112cd0"},
  };
  for (const auto& c : cases) {
    // For "abc" the half is 1: the constructor gets "a" and Add gets "bc".
    const size_t half = c.message.size() / 2;
    Digest digest(c.kind, c.message.substr(0, half));
    EXPECT_EQ(digest.GetText().size(), strlen(c.digest)) << "reading it does not end the message";
    digest.Add(c.message.substr(half));
    EXPECT_EQ(digest.GetText(), c.digest);
    // Two digits stand for each byte, so the 16 bytes of an MD5 show as 32.
    EXPECT_EQ(digest.GetBytes().size() * 2, strlen(c.digest));
  }
}

}  // namespace
