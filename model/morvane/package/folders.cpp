#include "model/morvane/package/folders.h"

#include "controls/dialogs/zolt_message_box.h"
#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/module_paths.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"
#include "platform/files/tree.h"

namespace morvane {
namespace {

// Renames a folder that could not be deleted because it belongs to another user: "Temp" becomes "Temp.1", or gets the
// next free number. An older suite left such folders when it was started as root and killed.
void MoveAway(const CString& folder) {
  constexpr int kMaxNumber = 99;  // ends the search if nothing can be renamed
  CString name;
  for (int number = 1; number <= kMaxNumber && PathFileExists(folder); ++number) {
    name.Format(L"%s.%d", CString(folder).TrimRight(L"\\"), number);
    MoveFile(folder, name);
  }
}

}  // namespace

bool IsFileReadOnly(const CString& path) {
  FileInfo file;
  if (!GetFileInfo(path, file) || !(file.attributes & FILE_ATTRIBUTE_READONLY)) return false;
  ShowMessage(L"文件为只读，不能修改或覆盖!", controls::GetMessageCaption(), MB_ICONWARNING);
  return true;
}

void DeleteWorkingFolders() {
  const ModulePaths& paths = GetModulePaths();
  for (const CString& folder : {paths.temp, paths.packageTemp, paths.openTemp}) {
    DeleteDirectoryTree(folder, true);
    MoveAway(folder);
  }
}

}  // namespace morvane
