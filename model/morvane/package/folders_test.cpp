#include "model/morvane/package/folders.h"

#include <gmock/gmock.h>

#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/module_paths.h"
#include "platform/files/tree.h"
#include "platform/testing/folder.h"
#include "platform/testing/other_user.h"

using namespace morvane;
using testing::ElementsAre;

TEST(ThemeFolders, TellWhichFileIsProtected) {
  const TestFolder folder;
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

TEST(ThemeFolders, AreUsableAgainWhereTheyBelongToRoot) {
  const TestFolder folder;
  SetModuleFolder(folder.GetPath());
  const ModulePaths& paths = GetModulePaths();
  ASSERT_TRUE(CreateDirectoryPath(paths.data));
  if (!GiveToOtherUser(folder.GetPath())) GTEST_SKIP() << "only root can become another user";
  for (int start = 1; start <= 3; ++start) {
    folder.Write(L"Resource\\VQT\\DataFiles\\PackgeTemp\\res\\a.png", "of a start as root that was killed");
    RunAsOtherUser([&] {
      DeleteWorkingFolders();
      EXPECT_FALSE(PathFileExists(paths.packageTemp)) << start;
      EXPECT_TRUE(CreateDirectoryPath(paths.packageTemp + L"res"));
      DeleteWorkingFolders();
      EXPECT_FALSE(PathFileExists(paths.packageTemp)) << start;
    });
  }
}
