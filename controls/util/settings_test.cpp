#include "controls/util/settings.h"

#include <gtest/gtest.h>

#include "platform/resource/module.h"
#include "platform/testing/folder.h"

namespace controls {
namespace {

TEST(FileOperate, AnEmptyValueIsLikeAMissingOne) {
  const TestFolder folder;
  const CString file = folder / L"a.ini", longest(L'字', 300);
  const struct {
    const wchar_t *section, *key;
    CString written, read;
    bool accepted;
  } cases[] = {
      {L"Config", L"Version", L"5.0", L"5.0", true},
      {L"Config", L"Empty", L"", L"", true},
      {L"Config", L"Long", longest, longest.Left(259), true},
      {L"url", L"DeleteThemeUrl ", L"http://x\r\n[Config]\r\nVersion=evil", L"http://x", true},
      {L"", L"Key", L"1", L"", false},
      {L"Config", L"", L"1", L"", false},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(CFileOperate::WriteIniFileInfo(c.section, c.key, c.written, file), c.accepted);
    CString value = L"before";
    EXPECT_EQ(CFileOperate::ReadIniFileInfo(c.section, c.key, value, file), !c.read.IsEmpty());
    EXPECT_EQ(value, c.read);
  }
  CString value;
  EXPECT_TRUE(CFileOperate::ReadIniFileInfo(L"config", L"version", value, file));
  EXPECT_STREQ(value, L"5.0");

  char buffer[260];
  const std::string name = ToUtf8(file);
  EXPECT_TRUE(CFileOperate::ReadIniFileInfoA("Config", "Version", buffer, name.c_str()));
  EXPECT_STREQ(buffer, "5.0");
  EXPECT_TRUE(CFileOperate::WriteIniFileInfoA("Config", "Version", nullptr, name.c_str()));
  EXPECT_FALSE(CFileOperate::ReadIniFileInfoA("Config", "Version", buffer, name.c_str()));
  EXPECT_FALSE(CFileOperate::ReadIniFileInfoA(nullptr, "Version", buffer, name.c_str()));
}

TEST(FileOperate, TheSuitesOwnSettingsLieInTheProgramFolder) {
  CString folder;
  ASSERT_TRUE(CFileOperate::GetExeFolder(folder));
  const CString settings = folder + L"\\Ostrele.ini";
  CModuleInfo program;
  EXPECT_STREQ(program.GetMoudleDir(), L"");
  EXPECT_STREQ(program.GetVersion(), L"") << "no settings yet";
  ASSERT_TRUE(CFileOperate::WriteIniFileInfo(L"Config", L"CurrentVersion", L"5.0.0.1"));
  EXPECT_TRUE(PathFileExists(settings));
  EXPECT_STREQ(program.GetVersion(), L"5.0.0.1");
  EXPECT_TRUE(DeleteFile(settings));

  program.SetCurrentMode(nullptr);
  EXPECT_EQ(program.GetMoudleDir(), folder);
  const CString path = program.GetCurrentModeName();
  program.SetCurrentMode(GetModuleOfAddress(reinterpret_cast<const void*>(&CFileOperate::GetExeFolder)));
  EXPECT_EQ(program.GetCurrentModeName(), path) << "the first one counts";
}

TEST(FileOperate, ChecksWhetherAFileCanBeOpened) {
  const TestFolder folder;
  const CString file = folder.Write(L"a", "old");
  EXPECT_TRUE(CFileOperate::CheckPathByCreate(file));
  EXPECT_EQ(folder.Read(L"a"), "old");
  EXPECT_TRUE(CFileOperate::CheckPathByRecreate(file));
  EXPECT_EQ(folder.Read(L"a"), "");
  EXPECT_TRUE(CFileOperate::CheckPathByCreate(folder / L"new"));
  EXPECT_FALSE(CFileOperate::CheckPathByCreate(folder / L"missing\\new"));
}

TEST(ModuleInfo, ReadsTheVersionOfAFile) {
  const TestFolder folder;
  std::string resource = "code ";
  for (const char character : std::string("VS_VERSION_INFO")) resource += {character, '\0'};
  resource += std::string("\0\0\0\0\xBD\x04\xEF\xFE\0\0\1\0\2\0\5\0\4\0\3\0 code", 25);
  EXPECT_STREQ(CModuleInfo::GetFileVersion(folder.Write(L"a.dll", resource)), L"5.2.3.4");
  EXPECT_STREQ(CModuleInfo::GetFileVersion(folder.Write(L"b.dll", resource.substr(0, 50))), L"1.0.1.0");
  EXPECT_STREQ(CModuleInfo::GetFileVersion(folder.Write(L"c.dll", "")), L"1.0.1.0");
  EXPECT_STREQ(CModuleInfo::GetFileVersion(folder / L"missing"), L"");
}

}  // namespace
}  // namespace controls
