#include "model/morvane/package/folders.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "model/morvane/themedata/editor_services.h"
#include "platform/testing/folder.h"

using namespace morvane;
using testing::ElementsAre;
namespace fs = std::filesystem;

TEST(ThemeFolders, AreDeletedWithReadOnlyFilesButNotThroughLinks) {
  const TestFolder folder;
  folder.Write(L"kept\\x", "1");
  SetFileAttributes(folder.Write(L"a\\b\\protected", "2"), FILE_ATTRIBUTE_READONLY);
  SetFileAttributes(folder / L"a\\b", FILE_ATTRIBUTE_READONLY);
  fs::create_symlink("../kept", ToMachinePath(folder / L"a\\link"));
  fs::create_symlink("../kept/x", ToMachinePath(folder / L"a\\link_to_file"));
  EXPECT_THAT(ListDirectoryTree(folder / L"a"), ElementsAre(L"b\\protected", L"link_to_file"));

  DeleteDirectoryTree(L"", true);
  DeleteDirectoryTree(folder / L"missing", true);
  DeleteDirectoryTree(folder / L"a\\", false);
  EXPECT_THAT(folder.GetNames(), ElementsAre(L"a", L"kept", L"kept\\x"));
  DeleteDirectoryTree(folder / L"a", true);
  fs::create_symlink("kept", ToMachinePath(folder / L"link"));
  DeleteDirectoryTree(folder / L"link", false);
  EXPECT_THAT(folder.GetNames(), ElementsAre(L"kept", L"kept\\x"));
}

TEST(ThemeFolders, AreMadeLevelByLevel) {
  const TestFolder folder;
  folder.Write(L"file", "");
  EXPECT_TRUE(CreateDirectoryPath(folder / L"a\\b\\\\c\\"));
  EXPECT_TRUE(CreateDirectoryPath(folder / L"a\\b"));
  EXPECT_TRUE(CreateDirectoryPath(L"no folder"));
  EXPECT_FALSE(CreateDirectoryPath(folder / L"file\\b\\c"));
  EXPECT_THAT(folder.GetNames(), ElementsAre(L"a", L"a\\b", L"a\\b\\c", L"file"));
}

TEST(ThemeFolders, TellWhatIsFreeAndWhatIsProtected) {
  const TestFolder folder;
  EXPECT_GT(GetDiskFreeSpaceMB(folder / L"gone\\x.theme"), 0);
  std::vector<CString> messages;
  GetEditorServices().messageBox = [&](const CString& text, const CString&, UINT) { messages.push_back(text); };
  const CString file = folder.Write(L"x.theme", "");
  EXPECT_FALSE(IsFileReadOnly(file));
  EXPECT_FALSE(IsFileReadOnly(folder / L"missing"));
  SetFileAttributes(file, FILE_ATTRIBUTE_READONLY);
  EXPECT_TRUE(IsFileReadOnly(file));
  EXPECT_THAT(messages, ElementsAre(L"文件为只读，不能修改或覆盖!"));
  GetEditorServices() = {};
}
