/*
 * Puts the names of the table to both checks; "a/b.png" parts them, because a path may contain a
 * slash and a single name may not.
 */
#include "platform/files/names.h"

#include <gtest/gtest.h>

TEST(ForeignNames, StayWhereTheyArePut) {
  const struct {
    const wchar_t* name;
    bool plain, inside;
  } cases[] = {
      {L"a.png", true, true}, {L"...", true, true},        {L"夜 a", true, true}, {L"a/b.png", false, true},
      {L"", false, false},    {L".", false, false},        {L"..", false, false}, {L"a/../../b", false, false},
      {L"/a", false, false},  {L"C:/a.png", false, false},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(IsPlainName(c.name), c.plain) << ToUtf8(c.name);
    EXPECT_EQ(StaysInside(c.name), c.inside) << ToUtf8(c.name);
  }
  // Backslashes and colons disqualify a name even without a slash.
  for (const wchar_t* name : {L"a\\b", L"..\\b", L"a:b"}) EXPECT_FALSE(IsPlainName(name)) << ToUtf8(name);
}
