// Where the file of each picture and colour lies, in the phone's theme and in a package.
#pragma once

#include <optional>

#include "platform/base/text.h"

namespace morvane {

struct ControlMapEntry {
  CString controlName;  // the item's id
  CString moduleName;   // "com.android.mms"
  CString name;         // the file
  CString screenType;   // "Vertical", "Land", or empty for a file at the top
  CString path;         // its module's folder below the work tree, with the last "\"
  CString imageID;      // of the picture on the phone's screens, which the item pages know; often empty
};

// By default the map of the current phone.
void SetControlMapPath(const CString& path);
bool ReloadControlMap();  // false when it cannot be read; then the former one stays
void ReleaseControlMap();
size_t CountPicturesInControlMap();

// None when the map lacks it, or says too little of it.
std::optional<ControlMapEntry> FindPictureInControlMap(const CString& controlName);
std::optional<ControlMapEntry> FindPictureByImageId(const CString& imageId);
std::optional<ControlMapEntry> FindFileInControlMap(const CString& moduleName, const CString& file);
std::optional<ControlMapEntry> FindColorInControlMap(const CString& controlName);

// The picture's file at the current size. Empty when the map lacks it.
CString GetItemPathInOpenTemp(const CString& controlName);
CString GetItemPathInPackageTemp(const CString& controlName);
CString GetItemPathInWorkTree(const CString& controlName);

}  // namespace morvane
