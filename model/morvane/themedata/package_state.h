// What each package says about the open theme, and the theme's file.
#pragma once

#include <map>

#include "model/morvane/themedata/control_map.h"

namespace morvane {

struct PackageState {
  CString author = L"您的名字";  // the defaults of these two are also the hints in the fields where the user types them
  CString summary = L"写出您对这套主题的感悟和想法";
  bool themeInfoFromPackage = false;  // the opened theme has an author and a summary
  CString versionCode = L"0";         // raised by every save
  CString packageName;                // see GetPackageName
  CString savedThemePath;             // the file last saved or opened; empty for a new theme
  // The pictures that the opened package names, by their places in it, in lower case. The phone may not know them all.
  std::map<CString, ControlMapEntry> openedPictures;
};
PackageState& GetPackageState();

CString GetPackageName();  // created at the first save of a theme, then kept
CString IncrementVersionCode();
void ResetVersionCodeAndPackageName();

// The current time as digits, for names that no other package has.
CString MakeTimeDigits();

// Converts "x" to "x(Quenlo).theme".
CString NormalizeThemeFileName(const CString& name);

}  // namespace morvane
