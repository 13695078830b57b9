// Finds the file of each picture and colour, in the phone's own theme and in a package.
#pragma once

#include <optional>

#include "platform/base/text.h"

namespace morvane {

struct ControlMapEntry {
  CString controlName;  // the item's id
  CString moduleName;   // "com.android.mms"
  CString name;         // the file
  CString screenType;   // "Vertical", "Land", or empty for a file at the top of the package
  CString path;         // its module's folder below the work tree, with "\" at the end
  CString imageID;      // the picture's `imageid` in the phone's documents; may be empty
};

// The file that `ReloadControlMap` reads; until this is called, `ModulePaths::controlMap`.
void SetControlMapPath(const CString& path);
bool ReloadControlMap();  // false if it cannot be read; the former map then stays
void ReleaseControlMap();

// Nothing for an unknown name or id, or if its entry in the file is incomplete.
std::optional<ControlMapEntry> FindPictureInControlMap(const CString& controlName);
std::optional<ControlMapEntry> FindPictureByImageId(const CString& imageId);
std::optional<ControlMapEntry> FindFileInControlMap(const CString& moduleName, const CString& file);
std::optional<ControlMapEntry> FindColorInControlMap(const CString& controlName);

// The path of the picture's file at the phone's current size, in these folders of module_paths.h. Empty if the map
// lacks the picture.
CString GetItemPathInOpenTemp(const CString& controlName);
CString GetItemPathInPackageTemp(const CString& controlName);
CString GetItemPathInWorkTree(const CString& controlName);

}  // namespace morvane
