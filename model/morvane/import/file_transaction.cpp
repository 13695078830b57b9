#include "model/morvane/import/file_transaction.h"

#include "platform/files/files.h"
#include "platform/files/replace.h"
#include "platform/files/tree.h"

namespace morvane {

FileTransaction::~FileTransaction() {
  for (auto file = former_.rbegin(); file != former_.rend(); ++file) {
    if (file->bytes) {
      ReplaceWholeFile(file->path, *file->bytes, false);
    } else {
      DeleteFile(file->path);
    }
  }
}

bool FileTransaction::BackUp(const CString& path) {
  Former former{path, {}};
  if (PathFileExists(path) && !ReadWholeFile(path, former.bytes.emplace())) return false;
  former_.push_back(std::move(former));
  return true;
}

bool FileTransaction::Write(const CString& path, std::string_view bytes) {
  return CreateDirectoryPath(FolderOf(path)) && BackUp(path) && ReplaceWholeFile(path, bytes, false);
}

bool FileTransaction::Remove(const CString& path) {
  return !PathFileExists(path) || (BackUp(path) && DeleteFile(path));
}

}  // namespace morvane
