// What the open theme says of itself. It travels in every package.
#pragma once

#include "platform/base/text.h"

namespace morvane {

// Of author and summary, in letters: a theme with more of them could not be opened again.
constexpr int kLongestThemeText = 10'000;

struct PackageState {
  CString author = L"您的名字";  // these two are the hints of the theme's page, too
  CString summary = L"写出您对这套主题的感悟和想法";
  bool themeInfoFromPackage = false;  // a theme was opened that names its author
  CString versionCode = L"0";         // raised by every save
  CString packageName;                // see GetPackageName
  CString savedThemePath;             // the file last saved or opened; empty for a new theme
};
PackageState& GetPackageState();

CString GetPackageName();  // made up for the first save of a theme, then kept
CString IncrementVersionCode();
void ResetVersionCodeAndPackageName();

// The moment as digits: the source of names that no other package has.
CString MakeTimeDigits();

// "x" to "x(Quenlo).theme"
CString NormalizeThemeFileName(const CString& name);

}  // namespace morvane
