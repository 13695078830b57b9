#include "model/morvane/package/folders.h"

#include "model/morvane/themedata/editor_services.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/string_helper.h"
#include "platform/classes/message_box.h"
#include "platform/files/files.h"

namespace morvane {
namespace {

void ListBelow(const CString& folder, const CString& place, std::vector<CString>& files) {
  for (const FileInfo& file : ListFolder(folder + place)) {
    if (!file.IsFolder()) {
      files.push_back(place + file.name);
    } else if (!file.IsLink()) {
      ListBelow(folder, place + file.name + L"\\", files);
    }
  }
}

}  // namespace

bool IsFileReadOnly(const CString& path) {
  FileInfo file;
  if (!GetFileInfo(path, file) || !(file.attributes & FILE_ATTRIBUTE_READONLY)) return false;
  ShowMessage(L"文件为只读，不能修改或覆盖!", LoadResString(8286), MB_ICONWARNING);
  return true;
}

int GetDiskFreeSpaceMB(const CString& path) {
  CString drive, folder;
  _wsplitpath(path, &drive, &folder, nullptr, nullptr);
  ULONGLONG bytes = 0;
  return GetDiskFreeSpaceEx(drive + folder, &bytes) ? static_cast<int>(bytes / 1'000'000) : 0;
}

bool CreateDirectoryPath(const CString& folder) {
  if (PathFileExists(folder)) return true;
  const int slash = CString(folder).TrimRight(L"\\").ReverseFind(L'\\');
  return slash < 0 || (CreateDirectoryPath(folder.Left(slash)) && (CreateDirectory(folder) || PathFileExists(folder)));
}

void DeleteDirectoryTree(const CString& folder, bool removeFolder) {
  FileInfo info;
  if (folder.IsEmpty() || !GetFileInfo(folder, info)) return;
  if (!info.IsLink()) {
    SetFileAttributes(folder, 0);
    for (const FileInfo& file : ListFolder(folder)) {
      const CString path = folder + L"\\" + file.name;
      if (file.IsFolder()) {
        DeleteDirectoryTree(path, true);
      } else {
        if (!file.IsLink()) SetFileAttributes(path, 0);
        DeleteFile(path);
      }
    }
  }
  if (removeFolder || info.IsLink()) RemoveDirectory(folder);
}

std::vector<CString> ListDirectoryTree(const CString& folder) {
  std::vector<CString> files;
  ListBelow(folder + L"\\", L"", files);
  return files;
}

void DeleteWorkingFolders() {
  const ModulePaths& paths = GetModulePaths();
  for (const CString& folder : {paths.temp, paths.packageTemp, paths.openTemp}) DeleteDirectoryTree(folder, true);
}

}  // namespace morvane
