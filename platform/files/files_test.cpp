/*
 * Checks the file functions on real folders: listing, the read-only mark, copying, moving, links
 * and free space. Symbolic links, pipes and odd names are made with calls of the system or the
 * standard library, as the tested functions cannot make them. Much of it asks what must stay as it
 * was, such as the old content after a failed copy or a folder after its link is removed.
 */
#include "platform/files/files.h"

#include <gmock/gmock.h>
#include <sys/stat.h>

#include <filesystem>
#include <fstream>

#include "platform/files/file.h"
#include "platform/testing/folder.h"
#include "platform/testing/writes.h"

namespace {

using testing::ElementsAre;
namespace fs = std::filesystem;

TEST(Files, AreListedByNameWithoutCase) {
  const TestFolder folder;
  // Writing c\x also creates the folder c, which is listed without its content.
  for (const wchar_t* name : {L"b.png", L"A.PNG", L".hidden", L"中.png", L"c\\x"}) folder.Write(name, "123");
  fs::create_symlink("c", ToMachinePath(folder / L"link"));
  // ToInnerPath would have to turn this name into two, so it gives an empty one and the file is
  // not listed.
  std::ofstream(ToMachinePath(folder.GetPath()) + "/back\\slash") << "has no inner form";

  std::vector<CString> names;
  for (const FileInfo& file : ListFolder(folder.GetPath())) names.push_back(file.name);
  EXPECT_THAT(names, ElementsAre(L".hidden", L"A.PNG", L"b.png", L"c", L"link", L"中.png"));
  // Index 1 is A.PNG with its three bytes; index 4 below is the link.
  EXPECT_EQ(ListFolder(folder.GetPath())[1].size, 3u);
  EXPECT_TRUE(ListFolder(folder.GetPath())[4].IsLink());
  EXPECT_TRUE(ListFolder(folder / L"missing").empty());
}

TEST(Files, AreProtectedByTheirReadOnlyMark) {
  const TestFolder folder;
  const CString file = folder.Write(L"a", "old"), copy = folder / L"copy";
  EXPECT_EQ(GetFileAttributes(folder.GetPath()), FILE_ATTRIBUTE_DIRECTORY);
  ASSERT_TRUE(SetFileAttributes(file, FILE_ATTRIBUTE_READONLY));
  EXPECT_EQ(GetFileAttributes(file), FILE_ATTRIBUTE_ARCHIVE | FILE_ATTRIBUTE_READONLY);
  EXPECT_FALSE(DeleteFile(file));
  EXPECT_EQ(GetLastError(), ERROR_ACCESS_DENIED);
  // The mark protects a file from being replaced by a copy, too.
  EXPECT_FALSE(CopyFile(folder.Write(L"b", "new"), file, FALSE));
  EXPECT_EQ(folder.Read(L"a"), "old");

  ASSERT_TRUE(CopyFile(file, copy, TRUE));
  EXPECT_EQ(GetFileAttributes(copy), FILE_ATTRIBUTE_ARCHIVE) << "a copy is writable";
  EXPECT_FALSE(CopyFile(file, copy, TRUE));
  EXPECT_EQ(GetLastError(), ERROR_FILE_EXISTS);
  // Asked for "A", it answers with the name as stored, "a".
  EXPECT_EQ(SearchPath(folder.GetPath(), L"A"), file);
  EXPECT_STREQ(SearchPath(folder.GetPath(), L"missing"), L"");
  // These attributes lack the read-only bit, so the mark is removed and the file can be deleted.
  ASSERT_TRUE(SetFileAttributes(file, FILE_ATTRIBUTE_ARCHIVE));
  EXPECT_TRUE(DeleteFile(file));
  EXPECT_FALSE(PathFileExists(file));
}

TEST(Files, ACopyOntoItselfAndAFailedOneLoseNothing) {
  const TestFolder folder;
  const CString file = folder.Write(L"a", "old");
  EXPECT_TRUE(CopyFile(file, file, FALSE));
  EXPECT_EQ(folder.Read(L"a"), "old");
  // Makes the copy fail at its first write.
  FailFromWrite(1);
  EXPECT_FALSE(CopyFile(folder.Write(L"b", "new"), file, FALSE));
  FailFromWrite(0);
  EXPECT_EQ(GetLastError(), ERROR_DISK_FULL);
  EXPECT_EQ(folder.Read(L"a"), "old");
  // The unfinished copy must not leave a file of its own behind.
  EXPECT_THAT(folder.GetNames(), ElementsAre(L"a", L"b"));
}

TEST(Files, TheHeadOfAShortFileIsAllOfIt) {
  const TestFolder folder;
  const CString file = folder.Write(L"a", "12345");
  EXPECT_EQ(ReadFileHead(file, 3), "123");
  EXPECT_EQ(ReadFileHead(file, 9), "12345");
  EXPECT_EQ(ReadFileHead(folder / L"missing", 3), "");
  // A folder is not a regular file, so it has no head.
  EXPECT_EQ(ReadFileHead(folder.GetPath(), 3), "");
}

TEST(Files, PipesAndDevicesAreRefused) {
  const TestFolder folder;
  ASSERT_EQ(mkfifo(ToMachinePath(folder / L"pipe").c_str(), 0600), 0);
  // /dev/zero never ends and the pipe has no writer: reading either of them would hang the test or
  // fill the memory.
  fs::create_symlink("/dev/zero", ToMachinePath(folder / L"device"));
  for (const wchar_t* name : {L"pipe", L"device"}) {
    std::string bytes;
    EXPECT_FALSE(ReadWholeFile(folder / name, bytes)) << ToUtf8(name);
    EXPECT_EQ(ReadFileHead(folder / name, 3), "") << ToUtf8(name);
    EXPECT_FALSE(CopyFile(folder / name, folder / L"copy", FALSE)) << ToUtf8(name);
    EXPECT_FALSE(CFile().Open(folder / name, CFile::modeRead)) << ToUtf8(name);
  }
}

TEST(Files, MovingReplacesNothing) {
  const TestFolder folder;
  folder.Write(L"a\\x", "1");
  folder.Write(L"b\\x", "2");
  EXPECT_FALSE(MoveFile(folder / L"a", folder / L"b"));
  EXPECT_FALSE(MoveFile(folder / L"missing", folder / L"c"));
  // ToMachinePath drops the backslash at the end, so this names the new folder c.
  EXPECT_TRUE(MoveFile(folder / L"a", folder / L"c\\"));
  EXPECT_THAT(folder.GetNames(), ElementsAre(L"b", L"b\\x", L"c", L"c\\x"));
}

TEST(Files, ReplacingOneNameOfAFileLeavesTheOther) {
  const TestFolder folder;
  // Both names now lead to one file. The copy has to put a new file under b; writing into the
  // shared one would change a as well.
  ASSERT_TRUE(CreateHardLink(folder / L"b", folder.Write(L"a", "old")));
  // link does not replace a name that exists.
  EXPECT_FALSE(CreateHardLink(folder / L"b", folder / L"a"));
  EXPECT_TRUE(CopyFile(folder.Write(L"c", "new"), folder / L"b", FALSE));
  EXPECT_EQ(folder.Read(L"a"), "old");
  EXPECT_EQ(folder.Read(L"b"), "new");
}

TEST(Files, RemovingALinkLeavesItsFolder) {
  const TestFolder folder;
  folder.Write(L"kept\\x", "1");
  // The target is relative to the folder that holds the link.
  fs::create_symlink("kept", ToMachinePath(folder / L"link"));
  EXPECT_FALSE(RemoveDirectory(folder / L"kept")) << "not empty";
  EXPECT_TRUE(RemoveDirectory(folder / L"link"));
  EXPECT_EQ(folder.Read(L"kept\\x"), "1");
}

TEST(Files, FreeSpaceOfAFolderThatIsGone) {
  const TestFolder folder;
  ULONGLONG here = 0, below = 0;
  ASSERT_TRUE(GetDiskFreeSpaceEx(folder.GetPath(), &here));
  // Two levels are missing, so the search climbs twice. The values may differ, as other programs
  // use the disk too; only more than 0 is asked.
  ASSERT_TRUE(GetDiskFreeSpaceEx(folder / L"gone\\deeper", &below));
  EXPECT_GT(below, 0u);
}

}  // namespace
