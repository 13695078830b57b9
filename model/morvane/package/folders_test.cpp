#include "model/morvane/package/folders.h"

#include <gmock/gmock.h>

#include "model/morvane/themedata/editor_services.h"
#include "platform/testing/folder.h"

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
