/*
 * Checks the parser against a table of texts, where an empty optional means refusal, and then the
 * ordering of parsed versions.
 */
#include "platform/base/version.h"

#include <gtest/gtest.h>

namespace {

TEST(Version, ReadsUpToFourNumbers) {
  const struct {
    const wchar_t* text;
    std::optional<Version> version;
  } cases[] = {
      {L"1.0.10", Version{{1, 0, 10, 0}}},
      {L"7", Version{{7, 0, 0, 0}}},
      {L"1.2.3.4.x", Version{{1, 2, 3, 4}}},
      {L"", {}},
      {L"1.a", {}},
      {L"1.", {}},
      {L"1..2", {}},
      {L" 1.2", {}},
      {L"-1.2", {}},
  };
  for (const auto& c : cases) EXPECT_EQ(ParseDottedVersion(c.text), c.version) << ToUtf8(c.text);
}

TEST(Version, ComparesNumberByNumber) {
  // value() throws for a refused text, so a mistyped version fails the test.
  const auto version = [](const wchar_t* text) { return ParseDottedVersion(text).value(); };
  // Compared as plain text, 1.0.10 would come before 1.0.9.
  EXPECT_LT(version(L"1.0.9"), version(L"1.0.10"));
  EXPECT_GT(version(L"1.1.0"), version(L"1.0.9"));
  EXPECT_EQ(version(L"1.1"), version(L"1.1.0"));
  EXPECT_LT(version(L"2.1.3.9"), version(L"2.1.3.10"));
  EXPECT_EQ(version(L"2.1.3.9").Release(), version(L"2.1.3.10").Release());
}

}  // namespace
