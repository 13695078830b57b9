/*
 * Keeps the offer of a newer suite in two places: switches and version numbers in the Config
 * section of the settings, version and notes in NewVerInfo.ot. StoreNewVersion fills both,
 * FindVersionToOffer reads them, and ClearNewVersion takes the offer back. The offer itself
 * depends on AutoUpdate, CurrentVersion and the file, not on HaveNewVersion or LastVersion.
 */
#include "launcher/update/new_version.h"

#include "controls/util/settings.h"
#include "launcher/base/program.h"
#include "platform/base/version.h"
#include "platform/files/files.h"
#include "platform/files/replace.h"

using controls::CFileOperate;

namespace tavrix {
namespace {

CString ReadSetting(const wchar_t* key) {
  CString value;
  CFileOperate::ReadIniFileInfo(L"Config", key, value);
  return value;
}

bool IsOn(const wchar_t* key) {
  // Only the first character counts: "1" and "10" are on, "0", "2" and an empty value are off.
  return ReadSetting(key).Left(1) == L"1";
}

CString GetInfoPath() {
  return GetProgramFolder() + L"\\NewVerInfo.ot";
}

// Sets the flag again when an update was started but did not succeed.
void RefreshNewVersionFlag() {
  if (!IsOn(L"HaveNewVersion") && IsOlder(ReadSetting(L"CurrentVersion"), ReadSetting(L"LastVersion")))
    CFileOperate::WriteIniFileInfo(L"Config", L"HaveNewVersion", L"1");
}

}  // namespace

bool IsOlder(const CString& version, const CString& other) {
  return ParseDottedVersion(version) < ParseDottedVersion(other);
}

bool ReadNewVerInfo(NewVersion& found) {
  std::string bytes;
  found = {};
  if (!ReadWholeFile(GetInfoPath(), bytes)) return false;
  // Only the first line end separates, so the notes may contain more of them, but the version
  // none.
  const size_t end = bytes.find("\r\n");
  if (end == bytes.npos) return false;
  found = {FromUtf8(bytes.substr(0, end)), FromUtf8(bytes.substr(end + 2))};
  return true;
}

bool WriteNewVerInfo(const NewVersion& found) {
  return ReplaceWholeFile(GetInfoPath(), ToUtf8(found.version) + "\r\n" + ToUtf8(found.notes));
}

void StoreNewVersion(const NewVersion& found) {
  // The file goes first: if writing it fails, LastVersion stays as it was, and a later check can
  // store the same version.
  if (!IsOlder(ReadSetting(L"LastVersion"), found.version) || !WriteNewVerInfo(found)) return;
  CFileOperate::WriteIniFileInfo(L"Config", L"AutoUpdate", L"1");
  CFileOperate::WriteIniFileInfo(L"Config", L"HaveNewVersion", L"1");
  CFileOperate::WriteIniFileInfo(L"Config", L"LastVersion", found.version);
}

void ClearNewVersion() {
  if (NewVersion known; !FindVersionToOffer(known)) return;
  CFileOperate::WriteIniFileInfo(L"Config", L"HaveNewVersion", L"0");
  // With the withdrawn number left here, StoreNewVersion would refuse that version if it were
  // published again.
  CFileOperate::WriteIniFileInfo(L"Config", L"LastVersion", ReadSetting(L"CurrentVersion"));
  DeleteFile(GetInfoPath());
}

bool FindVersionToOffer(NewVersion& found) {
  if (!IsOn(L"AutoUpdate")) return false;
  RefreshNewVersionFlag();
  return ReadNewVerInfo(found) && IsOlder(ReadSetting(L"CurrentVersion"), found.version);
}

}  // namespace tavrix
