#include "launcher/install/removal.h"

#include "launcher/base/program.h"
#include "platform/files/files.h"
#include "platform/files/names.h"

namespace tavrix {
namespace {

// Lists the content of a folder; nothing for a link, whose target must not be emptied.
std::vector<FileInfo> ListOwn(const CString& folder) {
  FileInfo info;
  return GetFileInfo(folder, info) && !info.IsLink() ? ListFolder(folder) : std::vector<FileInfo>();
}

size_t CountFiles(const CString& folder) {
  size_t count = 0;
  for (const FileInfo& file : ListOwn(folder)) count += file.IsFolder() ? CountFiles(folder + L"\\" + file.name) : 1;
  return count;
}

void DeleteTree(const CString& folder, const std::function<void()>& onDeleted) {
  for (const FileInfo& file : ListOwn(folder)) {
    const CString path = folder + L"\\" + file.name;
    if (file.IsFolder())
      DeleteTree(path, onDeleted);
    else if (DeleteFile(path))
      onDeleted();
  }
  RemoveDirectory(folder);
}

}  // namespace

bool RemoveModelFolder(const CString& model, const RemovalProgress& progress) {
  if (!IsPlainName(model)) return false;
  const CString folder = GetProgramFolder() + L"\\model\\" + model;
  const size_t found = CountFiles(folder);
  size_t deleted = 0;
  DeleteTree(folder, [&] {
    ++deleted;
    if (progress) progress(deleted, found);
  });
  return !PathFileExists(folder);
}

}  // namespace tavrix
