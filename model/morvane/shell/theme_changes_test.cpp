#include "model/morvane/shell/theme_changes.h"

#include <gtest/gtest.h>

namespace {

using morvane::ThemeChanges;

// "+": a change, "-": an undo, "S": a finished save; all after New or Open
TEST(ThemeChanges, TellWhetherSomethingWouldBeLost) {
  const struct {
    const char* steps;
    bool saved;
  } cases[] = {
      {"", true},       {"+a-a", true},   {"+icon", false},     {"+author", false}, {"+wallpaper+icon-icon", false},
      {"+aS", true},    {"+aS-a", false}, {"+aS+b-a-b", false}, {"+aS+a", false},   {"+aS-aS", true},
      {"+a+a-a", true},
  };
  for (const auto& c : cases) {
    ThemeChanges changes;
    const std::string steps = c.steps;
    for (size_t at = 0; at < steps.size();) {
      const size_t end = std::min(steps.find_first_of("+-S", at + 1), steps.size());
      const CString what = FromUtf8(std::string_view(steps).substr(at + 1, end - at - 1));
      if (steps[at] == '+') changes.Changed(what);
      if (steps[at] == '-') changes.Undone(what);
      if (steps[at] == 'S') changes.Saved();
      at = end;
    }
    EXPECT_EQ(changes.IsSaved(), c.saved) << c.steps;
  }
}

TEST(ThemeChanges, BeginAnew) {
  ThemeChanges changes;
  changes.Changed(L"a");
  changes.Saved();
  EXPECT_FALSE(changes.IsUntouched());
  changes.Begin();
  EXPECT_TRUE(changes.IsUntouched());
  changes.Changed(L"a");
  changes.Undone(L"a");
  EXPECT_TRUE(changes.IsUntouched());
}

}  // namespace
