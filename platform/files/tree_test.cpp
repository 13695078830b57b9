/*
 * Checks the functions for folder trees on real folders, with links made by std::filesystem
 * because they are what a deletion must not follow. Results are compared as complete lists of
 * names, so that a file too many or too few shows.
 */
#include "platform/files/tree.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "platform/testing/folder.h"

using testing::ElementsAre;
namespace fs = std::filesystem;

TEST(FolderTree, IsDeletedWithReadOnlyFilesButNotThroughLinks) {
  const TestFolder folder;
  folder.Write(L"kept\\x", "1");
  SetFileAttributes(folder.Write(L"a\\b\\protected", "2"), FILE_ATTRIBUTE_READONLY);
  SetFileAttributes(folder / L"a\\b", FILE_ATTRIBUTE_READONLY);
  fs::create_symlink("../kept", ToMachinePath(folder / L"a\\link"));
  fs::create_symlink("../kept/x", ToMachinePath(folder / L"a\\link_to_file"));
  // The link to a file is listed like a file, but nothing is listed below the link to a folder.
  EXPECT_THAT(ListDirectoryTree(folder / L"a"), ElementsAre(L"b\\protected", L"link_to_file"));

  // An empty path and a missing folder must change nothing.
  DeleteDirectoryTree(L"", true);
  DeleteDirectoryTree(folder / L"missing", true);
  DeleteDirectoryTree(folder / L"a\\", false);
  EXPECT_THAT(folder.GetNames(), ElementsAre(L"a", L"kept", L"kept\\x"));
  DeleteDirectoryTree(folder / L"a", true);
  fs::create_symlink("kept", ToMachinePath(folder / L"link"));
  // The link goes although `removeFolder` is false, and its target keeps its file.
  DeleteDirectoryTree(folder / L"link", false);
  EXPECT_THAT(folder.GetNames(), ElementsAre(L"kept", L"kept\\x"));
}

TEST(FolderTree, IsMadeLevelByLevel) {
  const TestFolder folder;
  folder.Write(L"file", "");
  EXPECT_TRUE(CreateDirectoryPath(folder / L"a\\b\\\\c\\"));
  EXPECT_TRUE(CreateDirectoryPath(folder / L"a\\b"));
  EXPECT_TRUE(CreateDirectoryPath(ToShownPath(folder / L"d\\e")));
  // A name without a parent folder counts as done, and nothing is created for it.
  EXPECT_TRUE(CreateDirectoryPath(L"no folder"));
  EXPECT_FALSE(CreateDirectoryPath(folder / L"file\\b\\c"));
  EXPECT_THAT(folder.GetNames(), ElementsAre(L"a", L"a\\b", L"a\\b\\c", L"d", L"d\\e", L"file"));
}

TEST(FolderTree, ReportsWhatIsFreeInAFolderThatIsYetToCome) {
  const TestFolder folder;
  EXPECT_GT(GetDiskFreeSpaceMB(folder / L"gone\\x.theme"), 0);
}
