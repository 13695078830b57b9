// A file with its times, size and attributes.
#pragma once

#include "platform/files/file.h"

namespace controls {

struct CKPXFileStatus {
  COleDateTime m_ctime, m_mtime, m_atime;  // all three: the time of the last change
  DWORD m_size = 0;                        // the low 32 bits
  BYTE m_attribute = 0;                    // read-only 0x01, folder 0x10, file 0x20
  wchar_t m_szFullName[256] = {};          // cut at the end
};

class CKPXFileClass : public CFile {
 public:
  using CFile::CFile;

  // Changes the path in this object only; no file is renamed.
  virtual void SetFilePath(const wchar_t* path) { m_strFileName = path; }

  int GetStatus(CKPXFileStatus& status) const;  // 1 also without an open file: then only the name is filled
  // 0 if there is no such file, or its path is too long.
  static int GetStatus(const wchar_t* path, CKPXFileStatus& status);
  // Does not change a read-only file.
  static void SetStatusAttributes(const wchar_t* path, const CKPXFileStatus& status);
};

}  // namespace controls
