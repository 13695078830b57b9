/*
 * Tables of inputs and expected results check how paths are converted and taken apart. The test
 * for names in another case is the one that works on real files, inside a TestFolder. The
 * converted paths elsewhere use names such as "nobody" that should not exist, because an existing
 * name differing only in case would be returned instead.
 */
#include "platform/files/path.h"

#include <gtest/gtest.h>

#include "platform/testing/folder.h"

namespace {

TEST(Path, HasTwoForms) {
  // "C:" needs a slash or the end of the path after it to mean the root, so "c:a" stays an
  // ordinary name.
  const struct {
    const wchar_t* inner;
    const char* machine;
  } cases[] = {
      {L"C:\\nobody\\主题 1.theme", "/nobody/主题 1.theme"},
      {L"C:\\", "/"},
      {L"c:/nobody\\\\a//b\\", "/nobody/a/b"},
      {L"/nobody/a", "/nobody/a"},
      {L"C:", "/"},
      {L"nobody\\a", "nobody/a"},
      {L"", ""},
      {L"D:\\a", ""},  // there is no such drive
      {L"c:a", "c:a"},
  };
  for (const auto& c : cases) EXPECT_EQ(ToMachinePath(c.inner), c.machine);

  EXPECT_STREQ(ToInnerPath("/home/ann/x"), L"C:\\home\\ann\\x");
  EXPECT_STREQ(ToInnerPath("/"), L"C:\\");
  EXPECT_STREQ(ToInnerPath("a/b"), L"a\\b");
  EXPECT_STREQ(ToInnerPath("/home/a\\b"), L"");
  EXPECT_STREQ(ToInnerPath("/home/\xFF"), L"");
}

TEST(Path, FindsAMissingNameWithoutCase) {
  const TestFolder folder;
  folder.Write(L"Data Files\\主题.PNG", "capitals");
  folder.Write(L"Data Files\\主题.png", "small");
  folder.Write(L"Data Files\\Skin.ini", "");
  // The way back to the inner form makes the name found on disk comparable with `folder / name`.
  const auto shown = [&](const wchar_t* name) { return ToInnerPath(ToMachinePath(folder / name)); };

  EXPECT_EQ(shown(L"data files\\skin.INI"), folder / L"Data Files\\Skin.ini");
  EXPECT_EQ(shown(L"data files\\主题.png"), folder / L"Data Files\\主题.png") << "an exact name comes first";
  // Both pictures match here, so the choice between them must be a fixed one.
  EXPECT_EQ(shown(L"DATA FILES\\主题.Png"), folder / L"Data Files\\主题.PNG");
  EXPECT_EQ(shown(L"data files\\New\\A.b"), folder / L"Data Files\\New\\A.b") << "a new name stays as it is";
}

TEST(Path, HasAFolderAndAName) {
  const struct {
    const wchar_t *path, *folder, *name;
  } cases[] = {
      {L"C:\\a\\b.png", L"C:\\a", L"b.png"},
      {L"C:\\a/b", L"C:\\a", L"b"},
      {L"C:\\a\\", L"C:\\a", L""},
      {L"C:\\b.png", L"C:\\", L"b.png"},
      {L"C:\\", L"C:\\", L""},
      {L"/b.png", L"/", L"b.png"},
      {L"b.png", L"", L"b.png"},
  };
  for (const auto& c : cases) {
    EXPECT_STREQ(FolderOf(c.path), c.folder) << c.path;
    EXPECT_STREQ(NameOf(c.path), c.name) << c.path;
  }
}

TEST(Path, IsSplit) {
  // The parts of each row, joined, give the path again. The last dot of the name starts the
  // extension: x.9.png gives x.9 and .png.
  const struct {
    const wchar_t *path, *drive, *folder, *name, *extension;
  } cases[] = {
      {L"C:\\a.b\\x.9.png", L"C:", L"\\a.b\\", L"x.9", L".png"},
      {L"C:\\a.b\\x", L"C:", L"\\a.b\\", L"x", L""},
      {L"/a/b/", L"", L"/a/b/", L"", L""},
      {L"x.png", L"", L"", L"x", L".png"},
      {L"C:", L"C:", L"", L"", L""},
      {L"a:b.png", L"", L"", L"a:b", L".png"},
  };
  for (const auto& c : cases) {
    CString drive, folder, name, extension;
    _wsplitpath(c.path, &drive, &folder, &name, &extension);
    EXPECT_STREQ(drive, c.drive);
    EXPECT_STREQ(folder, c.folder);
    EXPECT_STREQ(name, c.name);
    EXPECT_STREQ(extension, c.extension);
  }
}

}  // namespace
