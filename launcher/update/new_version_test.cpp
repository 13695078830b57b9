/*
 * Checks the stored offer through real files in a test folder: settings and NewVerInfo.ot are
 * written by hand or by StoreNewVersion, then FindVersionToOffer is asked. The first test goes
 * through single states, the second follows one version from being stored to being replaced by a
 * newer one.
 */
#include "launcher/update/new_version.h"

#include <gtest/gtest.h>

#include "platform/testing/folder.h"
#include "platform/testing/program.h"

using namespace tavrix;

namespace {

struct NewVersions : testing::Test {
  TestFolder folder;
  // Takes the path of the folder, so it must be declared after it.
  ProgramFolder program{folder.GetPath()};
};

TEST_F(NewVersions, TheStartAsksOnlyAboutWhatIsNewer) {
  const struct {
    const char *settings, *info;
    const wchar_t* asked;
  } cases[] = {
      {"AutoUpdate=1\nCurrentVersion=1.0.9\n", "1.0.10\r\nnotes", L"1.0.10"},
      {"AutoUpdate=1\nCurrentVersion=1.0.10\n", "1.0.9\r\n", nullptr},
      {"AutoUpdate=1\nCurrentVersion=1.1\n", "1.1.0\r\n", nullptr},
      {"AutoUpdate=1\n", "1.0\r\n", L"1.0"},
      {"AutoUpdate=0\nCurrentVersion=1.0\n", "1.1\r\n", nullptr},
      {"AutoUpdate=2\nCurrentVersion=1.0\n", "1.1\r\n", nullptr},
      {"CurrentVersion=1.0\n", "1.1\r\n", nullptr},
      {"AutoUpdate=1\nCurrentVersion=1.0\n", "1.1", nullptr},
      {"AutoUpdate=1\nCurrentVersion=1.0\n", "", nullptr},
  };
  for (const auto& c : cases) {
    folder.Write(L"Ostrele.ini", std::string("[Config]\n") + c.settings);
    folder.Write(L"NewVerInfo.ot", c.info);
    NewVersion found;
    EXPECT_EQ(FindVersionToOffer(found), c.asked != nullptr) << c.settings << c.info;
    // Where no offer is expected, the version is compared with itself, because a refused one can
    // remain in `found`.
    EXPECT_EQ(found.version, c.asked ? c.asked : found.version.c_str());
  }
}

TEST_F(NewVersions, AVersionIsOfferedOnce) {
  folder.Write(L"Ostrele.ini", "[Config]\nCurrentVersion=1.0.0\n");
  NewVersion found;
  StoreNewVersion({L"1.0.9", L"一\n二"});
  EXPECT_EQ(folder.Read(L"Ostrele.ini"),
            "[Config]\nCurrentVersion=1.0.0\nAutoUpdate=1\nHaveNewVersion=1\nLastVersion=1.0.9\n");
  ASSERT_TRUE(FindVersionToOffer(found));
  EXPECT_EQ(found.notes, L"一\n二");

  // The same version is not offered again, a newer one is.
  folder.Write(L"Ostrele.ini", "[Config]\nCurrentVersion=1.0.0\nAutoUpdate=0\nLastVersion=1.0.9\n");
  StoreNewVersion({L"1.0.9", L""});
  EXPECT_FALSE(FindVersionToOffer(found));
  // 1.0.10 is newer than LastVersion 1.0.9, so AutoUpdate returns from 0 to 1.
  StoreNewVersion({L"1.0.10", L""});
  ASSERT_TRUE(FindVersionToOffer(found));
  EXPECT_EQ(found.version, L"1.0.10");
}

}  // namespace
