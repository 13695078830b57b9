#include "model/morvane/import/item_pictures.h"

#include "model/morvane/import/file_transaction.h"
#include "model/morvane/themedata/control_map.h"
#include "model/morvane/themedata/module_paths.h"
#include "model/morvane/themedata/package_state.h"
#include "model/morvane/themedata/screen_manager.h"
#include "platform/files/files.h"

namespace morvane {
namespace {

// The opened theme's file for this item; empty if there is none. A theme of another phone may have it under another
// name.
CString FindOpenedFile(const CString& id) {
  const CString usual = GetItemPathInOpenTemp(id);
  if (PathFileExists(usual)) return usual;
  const _screenResolution& size = CScreenManager::GetResolutionList().GetCurrent();
  for (const CString& folder : {size.drawable_directory, size.drawable_land_directory}) {
    for (const auto& [place, picture] : GetPackageState().openedPictures) {
      if (picture.controlName != id || NameOf(FolderOf(place)).CompareNoCase(folder) != 0) continue;
      const CString path = GetModulePaths().openTemp + place;
      if (PathFileExists(path)) return path;
    }
  }
  return {};
}

// Returns the picture's new path; empty on failure.
CString Change(FileTransaction& files, const ItemPicture& picture) {
  const CString own = GetItemPathInPackageTemp(picture.id);
  if (own.IsEmpty()) return {};
  if (picture.bytes) return files.Write(own, *picture.bytes) ? own : CString();
  if (const CString opened = FindOpenedFile(picture.id); !opened.IsEmpty()) {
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
