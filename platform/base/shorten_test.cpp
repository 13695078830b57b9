/*
 * Checks `Shorten` with room counted in characters, the ellipsis included: room 999 keeps 998
 * characters beside it, while room 6000 leaves the limit of 1000 to decide.
 */
#include "platform/base/shorten.h"

#include <gtest/gtest.h>

TEST(Shorten, KeepsAsMuchAsHasRoom) {
  const CString long_(L'x', 5000);
  const struct {
    CString text;
    int room;
    CString kept;
  } cases[] = {
      {L"", 0, L""},
      {L"主题", 2, L"主题"},
      {L"主题文件", 3, L"主题…"},
      {L"主题文件", 1, L"…"},
      {L"主题文件", 0, L"…"},
      {long_, 6000, long_.Left(1000) + L"…"},
      {long_.Left(1000), 1000, long_.Left(1000)},
      {long_.Left(1000), 999, long_.Left(998) + L"…"},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(Shorten(c.text, [&](const CString& text) { return text.GetLength() <= c.room; }), c.kept);
  }
}
