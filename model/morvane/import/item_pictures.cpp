#include "model/morvane/import/item_pictures.h"

#include "model/morvane/import/file_transaction.h"
#include "model/morvane/themedata/control_map.h"
#include "platform/files/files.h"

namespace morvane {
namespace {

// Returns the picture's new path; empty on failure.
CString Change(FileTransaction& files, const ItemPicture& picture) {
  const CString own = GetItemPathInPackageTemp(picture.id), opened = GetItemPathInOpenTemp(picture.id);
  if (own.IsEmpty()) return {};
  if (picture.bytes) return files.Write(own, *picture.bytes) ? own : CString();
  if (PathFileExists(opened)) {
    std::string bytes;
    return ReadWholeFile(opened, bytes) && files.Write(own, bytes) ? own : CString();
  }
  const CString phone = GetItemPathInWorkTree(picture.id);
  return PathFileExists(phone) && files.Remove(own) ? phone : CString();
}

}  // namespace

std::vector<CString> ChangeItemPictures(const std::vector<ItemPicture>& pictures) {
  std::vector<CString> paths;
  FileTransaction files;
  for (const ItemPicture& picture : pictures) {
    paths.push_back(Change(files, picture));
    if (paths.back().IsEmpty()) return {};
  }
  files.Commit();
  return paths;
}

}  // namespace morvane
