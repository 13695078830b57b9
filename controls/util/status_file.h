// A file that tells its status.
#pragma once

#include "platform/files/file.h"

namespace controls {

struct CKPXFileStatus {
  COleDateTime m_ctime, m_mtime, m_atime;  // all three: when it was last written
  DWORD m_size = 0;                        // the low 32 bits
  BYTE m_attribute = 0;                    // read-only 0x01, folder 0x10, file 0x20
  wchar_t m_szFullName[256] = {};          // what fits
};

class CKPXFileClass : public CFile {
 public:
  using CFile::CFile;

  virtual void SetFilePath(const wchar_t* path) { m_strFileName = path; }  // of the object; no file moves

  int GetStatus(CKPXFileStatus& status) const;  // 1, also without an open file: then only the name is filled
  static int GetStatus(const wchar_t* path,
                       CKPXFileStatus& status);  // 0 when nothing is there, or its path is too long
  // Never changes a read-only file.
  static void SetStatusAttributes(const wchar_t* path, const CKPXFileStatus& status);
};

}  // namespace controls
