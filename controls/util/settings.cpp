#include "controls/util/settings.h"

#include "platform/base/bytes.h"
#include "platform/files/file.h"
#include "platform/files/path.h"
#include "platform/files/settings.h"
#include "platform/resource/module.h"

namespace controls {
namespace {

constexpr DWORD kLongestValue = 260;  // characters, with the final zero

CString SettingsFile(const CString& file) {
  CString folder;
  if (!file.IsEmpty()) return file;
  CFileOperate::GetExeFolder(folder);
  return folder + L"\\Ostrele.ini";
}
std::string SettingsFile(const char* file) {
  return file ? file : ToUtf8(SettingsFile(CString()));
}

}  // namespace

int CFileOperate::GetExeFolder(CString& folder) {
  folder = FolderOf(GetModuleFileName(nullptr));
  return !folder.IsEmpty();
}

int CFileOperate::CheckPathByCreate(const CString& path) {
  return CFile().Open(path, CFile::modeRead | CFile::modeCreate | CFile::modeNoTruncate);
}

int CFileOperate::CheckPathByRecreate(const CString& path) {
  return CFile().Open(path, CFile::modeRead | CFile::modeCreate);
}

int CFileOperate::ReadIniFileInfo(const CString& section, const CString& key, CString& value, const CString& file) {
  value.Empty();
  if (section.IsEmpty() || key.IsEmpty()) return 0;
  wchar_t buffer[kLongestValue];
  value = CString(
      buffer, static_cast<int>(GetPrivateProfileString(section, key, L"", buffer, kLongestValue, SettingsFile(file))));
  return !value.IsEmpty();
}

int CFileOperate::WriteIniFileInfo(const CString& section, const CString& key, const CString& value,
                                   const CString& file) {
  if (section.IsEmpty() || key.IsEmpty()) return 0;
  return WritePrivateProfileString(section, key, value, SettingsFile(file));
}

bool CFileOperate::ReadIniFileInfoA(const char* section, const char* key, char* buffer, const char* file) {
  if (!section || !key) return false;
  return GetPrivateProfileString(section, key, "", buffer, kLongestValue, SettingsFile(file).c_str()) != 0;
}

bool CFileOperate::WriteIniFileInfoA(const char* section, const char* key, const char* value, const char* file) {
  return section && key && WritePrivateProfileString(section, key, value, SettingsFile(file).c_str());
}

void CModuleInfo::SetCurrentMode(HINSTANCE module) {
  if (path_.IsEmpty()) path_ = GetModuleFileName(module);
}

CString CModuleInfo::GetMoudleDir() const {
  return FolderOf(path_);
}

CString CModuleInfo::GetVersion() {
  if (version_.IsEmpty()) CFileOperate::ReadIniFileInfo(L"Config", L"CurrentVersion", version_);
  return version_;
}

// A version resource is stored as a name in wide characters, two bytes of filling, a signature, the version of the
// record, and then the version of the file.
CString CModuleInfo::GetFileVersion(const wchar_t* path) {
  constexpr std::string_view name("V\0S\0_\0V\0E\0R\0S\0I\0O\0N\0_\0I\0N\0F\0O\0\0\0", 32);
  constexpr size_t mark = 34, high = 42, low = 46, end = 50;
  std::string bytes;
  if (!ReadWholeFile(path, bytes)) return {};
  for (size_t at = 0; (at = bytes.find(name, at)) != std::string::npos && at + end <= bytes.size(); ++at) {
    if (ReadLittle<DWORD>(bytes, at + mark) != 0xFEEF04BD) continue;
    const DWORD first = ReadLittle<DWORD>(bytes, at + high), last = ReadLittle<DWORD>(bytes, at + low);
    CString version;
    version.Format(L"%d.%d.%d.%d", HIWORD(first), LOWORD(first), HIWORD(last), LOWORD(last));
    return version;
  }
  return L"1.0.1.0";
}

}  // namespace controls
