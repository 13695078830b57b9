// What a save packs: the open theme's own files, and the phone's own in place of all others.
#pragma once

#include <map>

#include "platform/base/text.h"

namespace morvane {

struct PackedFile {
  CString path;       // where it lies, or
  std::string bytes;  // what it holds
};

struct WithoutCase {
  bool operator()(const CString& a, const CString& b) const { return a.CompareNoCase(b) < 0; }
};

// By place: "com.android.mms\res\drawable-xxhdpi\bubble.png", or "media.xml" at the top.
using PackageContent = std::map<CString, PackedFile, WithoutCase>;

// Each is false when the theme's data is damaged, or when the save is cancelled.
bool AddThemeFiles(PackageContent& content);  // with media.xml, which describes them; raises the theme's version
bool AddThemeInfo(PackageContent& content);   // themeInfo.xml

}  // namespace morvane
