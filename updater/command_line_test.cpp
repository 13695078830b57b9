/*
 * Checks the parsing of the updater's arguments: one complete call as the launcher makes it, and
 * then a table of additions to a minimal valid call.
 */
#include "updater/command_line.h"

#include <gtest/gtest.h>

using namespace pellor;

namespace {

TEST(UpdateCmdLine, ReadsTheArgumentsOfTheLauncher) {
  // The tab separates name and version within one argument. "norvane\t" has nothing after it,
  // which stands for an unknown version.
  const CUpdateCmdLine line({L"-lang", L"PellorCn.dll", L"-app", L"Tavrix", L"-ver", L"1.0.0", L"-url",
                             L"https://a/manifest.xml", L"-d", L"/opt/our suite", L"-dll", L"morvane\t1.0.0", L"-dll",
                             L"norvane\t"});
  EXPECT_TRUE(line.IsComplete());
  EXPECT_EQ(line.m_strLang, L"PellorCn.dll");
  EXPECT_EQ(line.m_strDir, L"/opt/our suite");
  EXPECT_EQ(line.m_strDllNames, L"morvane\tnorvane\t");
  ASSERT_EQ(line.g_modelVersions.size(), 2u);
  EXPECT_EQ(line.g_modelVersions[0].version, L"1.0.0");
  EXPECT_EQ(line.g_modelVersions[1].version, L"");
}

TEST(UpdateCmdLine, NeedsItsRequiredArguments) {
  // Has just the four required options. Each case is appended to it, so the folder is already "f",
  // and a case that expects "f" shows that its addition did not reach -d.
  const std::vector<CString> all = {L"-app", L"a", L"-ver", L"1", L"-url", L"u", L"-d", L"f"};
  const struct {
    const char* what;
    std::vector<CString> more;
    bool complete;
    const wchar_t *folder, *models;
  } cases[] = {
      {"as it is", {}, true, L"f", L""},
      {"the last one counts", {L"-d", L"g"}, true, L"g", L""},
      {"another letter case", {L"-D", L"g"}, true, L"f", L""},
      {"no value", {L"-d"}, true, L"f", L""},
      {"an empty value", {L"-d", L""}, false, L"", L""},
      {"a flag for a value", {L"-d", L"-x", L"g"}, true, L"f", L""},
      {"a model without a tab", {L"-dll", L"morvane"}, true, L"f", L"\t"},
      {"nobody's value", {L"g", L"-what", L"h"}, true, L"f", L""},
  };
  for (const auto& c : cases) {
    // A fresh copy for each case, or the additions would pile up.
    std::vector<CString> arguments = all;
    arguments.insert(arguments.end(), c.more.begin(), c.more.end());
    const CUpdateCmdLine line(arguments);
    // The empty value fails here because it overwrites "f"; a lone "-d" at the end never gets a
    // value and changes nothing.
    EXPECT_EQ(line.IsComplete(), c.complete) << c.what;
    EXPECT_EQ(line.m_strDir, c.folder) << c.what;
    EXPECT_EQ(line.m_strDllNames, c.models) << c.what;
  }
}

}  // namespace
