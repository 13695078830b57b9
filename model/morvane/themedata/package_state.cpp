/*
 * Keeps the open theme's package data in one unlocked object and makes the values that a save
 * needs. The package name is created on first use and stays until it is reset together with the
 * version.
 */
#include "model/morvane/themedata/package_state.h"

#include <climits>
#include <random>

#include "controls/util/md5.h"
#include "platform/base/clock.h"

namespace morvane {
namespace {

PackageState state;

const wchar_t kExtension[] = L".theme";
const wchar_t kEdition[] = L"(Quenlo)";

bool EndsWith(const CString& text, const wchar_t* end) {
  return text.Right(CString(end).GetLength()).CompareNoCase(end) == 0;
}

}  // namespace

PackageState& GetPackageState() {
  return state;
}

CString GetPackageName() {
  if (!state.packageName.IsEmpty()) return state.packageName;
  // The time alone is not unique: two themes can be saved at the same moment.
  const std::string unique = ToUtf8(MakeTimeDigits()) + std::to_string(std::random_device()());
  return state.packageName = FromUtf8(controls::MD5(unique).toString());
}

CString IncrementVersionCode() {
  // Text without leading digits counts as 0 and so becomes "1". At INT_MAX the version stays, as
  // adding 1 would overflow.
  const int version = _wtoi(state.versionCode);
  return state.versionCode = std::to_wstring(version < INT_MAX ? version + 1 : version);
}

void ResetVersionCodeAndPackageName() {
  state.versionCode = L"0";
  state.packageName.Empty();
}

CString MakeTimeDigits() {
  SYSTEMTIME now;
  GetLocalTime(&now);
  // For 2026-03-04 05:06 and 0 milliseconds the sum is 2044. Seconds are not part of the digits.
  const WORD sum = static_cast<WORD>(now.wYear + now.wMonth + now.wDay + now.wHour + now.wMinute + now.wMilliseconds);
  CString digits;
  digits.Format(L"%d%d%d%d%d%d%d", sum, now.wYear, now.wMonth, now.wDay, now.wHour, now.wMinute, now.wMilliseconds);
  return digits;
}

CString NormalizeThemeFileName(const CString& name) {
  const CString file = EndsWith(name, kExtension) ? name : name + kExtension;
  // The extension is cut off and put back as typed, so "x(quenlo).THEME" stays unchanged.
  const int length = file.GetLength() - CString(kExtension).GetLength();
  const CString base = file.Left(length);
  return (EndsWith(base, kEdition) ? base : base + kEdition) + file.Mid(length);
}

}  // namespace morvane
