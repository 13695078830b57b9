/*
 * Takes a snapshot for each search: FindFirstFile lists the folder, drops the names that do not
 * match and stores the rest under a handle. FindNextFile walks through that list without looking
 * at the disk, so later changes do not show. FindClose releases the list.
 */
#include "platform/files/find.h"

#include <fnmatch.h>

#include "platform/base/handles.h"

namespace {

struct Search {
  std::vector<FileInfo> files;
  size_t next = 0;
};

HandleTable<Search>& Searches() {
  static HandleTable<Search> table(14);
  return table;
}

BOOL Next(Search& search, WIN32_FIND_DATA* found) {
  if (search.next == search.files.size()) {
    SetLastError(ERROR_NO_MORE_FILES);
    return FALSE;
  }
  // The size is split into two halves: 5 GiB gives 1 and 0x40000000.
  const FileInfo& file = search.files[search.next++];
  *found = {file.attributes, static_cast<DWORD>(file.size >> 32), static_cast<DWORD>(file.size), file.name};
  return TRUE;
}

}  // namespace

bool MatchesPattern(const CString& name, const CString& pattern) {
  // As a pattern for fnmatch it would miss names without a dot.
  if (pattern == L"*.*") return true;
  return fnmatch(ToUtf8(CString(pattern).MakeLower()).c_str(), ToUtf8(CString(name).MakeLower()).c_str(),
                 FNM_NOESCAPE) == 0;
}

HANDLE FindFirstFile(const wchar_t* pattern, WIN32_FIND_DATA* found) {
  CString drive, folder, name, extension;
  _wsplitpath(pattern, &drive, &folder, &name, &extension);
  const CString in = drive + folder;
  const auto search = std::make_shared<Search>();
  search->files = ListFolder(in.IsEmpty() ? L"." : in.c_str());
  std::erase_if(search->files, [&](const FileInfo& file) { return !MatchesPattern(file.name, name + extension); });
  if (Next(*search, found)) return Searches().Add(search);
  // Replaces the ERROR_NO_MORE_FILES that Next has set; no handle exists in this case.
  SetLastError(ERROR_FILE_NOT_FOUND);
  return INVALID_HANDLE_VALUE;
}

BOOL FindNextFile(HANDLE find, WIN32_FIND_DATA* found) {
  const auto search = Searches().Find(find);
  return search && Next(*search, found);
}

BOOL FindClose(HANDLE find) {
  return Searches().Remove(find) != nullptr;
}
