// An open file.
#pragma once

#include <string>

#include "platform/files/files.h"

class CFileException {
 public:
  enum Cause {
    none,
    genericException,
    fileNotFound,
    badPath,
    tooManyOpenFiles,
    accessDenied,
    invalidFile,
    diskFull = 13
  };

  int m_cause = none;
  DWORD m_lOsError = 0;
  CString m_strFileName;
};

struct CFileStatus {
  CTime m_ctime, m_mtime, m_atime;
  ULONGLONG m_size = 0;
  BYTE m_attribute = 0;
  CString m_szFullName;
};

// On failure, `Open` and `GetStatus` return FALSE; all other functions, and the constructor that opens a file, throw a
// CFileException.
class CFile {
 public:
  enum OpenFlags : UINT {
    modeRead = 0,
    modeWrite = 1,
    modeReadWrite = 2,
    shareExclusive = 0x10,  // the share modes are accepted, but not enforced
    shareDenyWrite = 0x20,
    shareDenyRead = 0x30,
    shareDenyNone = 0x40,
    modeCreate = 0x1000,      // creates a missing file, and empties one that exists
    modeNoTruncate = 0x2000,  // with modeCreate: keeps the content of a file that exists
    typeText = 0x4000,
    typeBinary = 0x8000,
  };
  enum SeekPosition { begin, current, end };
  static constexpr int hFileNull = -1;

  CFile() = default;
  explicit CFile(int file) : m_hFile(file) {}  // the file stays open after the object is gone
  CFile(const wchar_t* path, UINT flags);
  CFile(const CFile&) = delete;
  CFile& operator=(const CFile&) = delete;
  virtual ~CFile();

  virtual BOOL Open(const wchar_t* path, UINT flags, CFileException* error = nullptr);
  virtual UINT Read(void* bytes, UINT count);  // returns how many bytes it has read: fewer at the end of the file
  virtual void Write(const void* bytes, UINT count);
  virtual ULONGLONG Seek(LONGLONG offset, UINT from);
  virtual ULONGLONG GetLength() const;
  virtual void SetLength(ULONGLONG length);
  virtual void Flush();
  virtual void Close();
  ULONGLONG GetPosition() const { return const_cast<CFile*>(this)->Seek(0, current); }

  virtual CString GetFileName() const;
  virtual CString GetFilePath() const { return m_strFileName; }

  BOOL GetStatus(CFileStatus& status) const;
  static BOOL GetStatus(const wchar_t* path, CFileStatus& status);
  static void SetStatus(const wchar_t* path, const CFileStatus& status);  // sets only the attribute

  int m_hFile = hFileNull;

 protected:
  bool m_bCloseOnDelete = false;
  CString m_strFileName;
};
