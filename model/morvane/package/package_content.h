// Collects the files of a package: those of the open theme, and the phone's own for all that the theme does not change.
#pragma once

#include <map>

#include "platform/base/text.h"

namespace morvane {

struct PackedFile {
  CString path;       // the file to copy, or empty
  std::string bytes;  // its content, if `path` is empty
};

struct WithoutCase {
  bool operator()(const CString& a, const CString& b) const { return a.CompareNoCase(b) < 0; }
};

// By its place in the package: "com.android.mms\res\drawable-xxhdpi\bubble.png", or "media.xml" at the top.
using PackageContent = std::map<CString, PackedFile, WithoutCase>;

// Both return false if the theme's data is damaged; `AddThemeFiles` also if the save is cancelled.
bool AddThemeFiles(PackageContent& content);  // also adds media.xml, which lists them; raises the theme's version
bool AddThemeInfo(PackageContent& content);   // themeInfo.xml

}  // namespace morvane
