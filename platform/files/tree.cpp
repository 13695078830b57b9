/*
 * Creates, lists, deletes and measures folder trees by recursion over ListFolder. Links to folders
 * are never entered, so neither a listing nor a deletion leaves the tree or runs in a circle.
 */
#include "platform/files/tree.h"

#include <algorithm>
#include <climits>

#include "platform/files/files.h"

namespace {

// `place` is empty or ends with a backslash, so it can be put directly before a name: "b\" and
// "protected" give "b\protected".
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

bool CreateDirectoryPath(const CString& folder) {
  if (PathFileExists(folder)) return true;
  const CString above = FolderOf(CString(folder).TrimRight(L"\\/"));
  // The second PathFileExists accepts a folder that someone else created since the first check.
  return above.IsEmpty() || (CreateDirectoryPath(above) && (CreateDirectory(folder) || PathFileExists(folder)));
}

void DeleteDirectoryTree(const CString& folder, bool removeFolder) {
  FileInfo info;
  if (folder.IsEmpty() || !GetFileInfo(folder, info)) return;
  if (!info.IsLink()) {
    // Clears the read-only attribute, which could prevent the deletion of what is inside.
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

int GetDiskFreeSpaceMB(const CString& path) {
  ULONGLONG bytes = 0;
  GetDiskFreeSpaceEx(FolderOf(path), &bytes);
  // Capped before the cast, since a huge disk could exceed the range of int.
  return static_cast<int>(std::min<ULONGLONG>(bytes / 1'000'000, INT_MAX));
}
