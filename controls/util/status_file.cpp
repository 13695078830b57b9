#include "controls/util/status_file.h"

#include <algorithm>

namespace controls {
namespace {

void SetName(CKPXFileStatus& status, const CString& path) {
  const size_t count = std::min(path.size(), std::size(status.m_szFullName) - 1);
  std::copy_n(path.begin(), count, status.m_szFullName);
  status.m_szFullName[count] = 0;
}

void Fill(CKPXFileStatus& status, const CFileStatus& from) {
  status.m_ctime = status.m_mtime = status.m_atime = from.m_mtime;
  status.m_size = static_cast<DWORD>(from.m_size);
  status.m_attribute = from.m_attribute & 0x7F;
}

}  // namespace

int CKPXFileClass::GetStatus(CKPXFileStatus& status) const {
  CFileStatus now;
  status = {};
  SetName(status, GetFilePath());
  if (!CFile::GetStatus(now)) return 0;
  Fill(status, now);
  return 1;
}

int CKPXFileClass::GetStatus(const wchar_t* path, CKPXFileStatus& status) {
  const CString name = path;
  CFileStatus now;
  SetName(status, name);
  if (name.size() >= std::size(status.m_szFullName) || !CFile::GetStatus(path, now)) return 0;
  Fill(status, now);
  return 1;
}

void CKPXFileClass::SetStatusAttributes(const wchar_t* path, const CKPXFileStatus& status) {
  const DWORD now = GetFileAttributes(path);
  if (now != INVALID_FILE_ATTRIBUTES && !(now & FILE_ATTRIBUTE_READONLY)) SetFileAttributes(path, status.m_attribute);
}

}  // namespace controls
