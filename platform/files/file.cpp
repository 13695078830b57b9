/*
 * Works on files through descriptors of the system and turns errno into a CFileException by way of
 * Failure. Open sets m_hFile and m_strFileName, which reading, writing and seeking then use. Only
 * a file opened by path is owned, as m_bCloseOnDelete records; a descriptor given to the
 * constructor stays open unless Close is called. Close resets all three fields, after which the
 * object can open another file.
 */
#include "platform/files/file.h"

#include <fcntl.h>
#include <sys/stat.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <utility>

#include "platform/files/system.h"

namespace {

// Codes without a case count as accessDenied, among them the EACCES that Open sets for a folder or
// a pipe.
CFileException Failure(int code, const CString& path) {
  CFileException failure;
  failure.m_lOsError = ErrorOfMachine(code);
  failure.m_strFileName = path;
  switch (code) {
    case ENOENT:
      failure.m_cause = CFileException::fileNotFound;
      break;
    case ENOTDIR:
      failure.m_cause = CFileException::badPath;
      break;
    case EMFILE:
    case ENFILE:
      failure.m_cause = CFileException::tooManyOpenFiles;
      break;
    case EBADF:
      failure.m_cause = CFileException::invalidFile;
      break;
    case ENOSPC:
    case EDQUOT:
    case EFBIG:
      failure.m_cause = CFileException::diskFull;
      break;
    default:
      failure.m_cause = CFileException::accessDenied;
  }
  SetLastError(failure.m_lOsError);
  return failure;
}

int MachineFlags(UINT flags) {
  // The two lowest bits choose the access: modeReadWrite is 2 and gives O_RDWR. A 3 is no mode,
  // but still falls inside the table.
  constexpr int access[] = {O_RDONLY, O_WRONLY, O_RDWR, O_RDWR};
  const bool create = flags & CFile::modeCreate, keep = flags & CFile::modeNoTruncate;
  // O_NONBLOCK lets open return at once for a pipe that nobody writes to, so that Open gets to
  // refuse it.
  return access[flags & 3] | O_NONBLOCK | O_CLOEXEC | (create ? O_CREAT : 0) | (create && !keep ? O_TRUNC : 0);
}

void FillTimes(CFileStatus& status, const struct stat& from) {
  status.m_ctime = status.m_mtime = CTime(from.st_mtime);  // the system does not store a time of creation
  status.m_atime = CTime(from.st_atime);
  status.m_size = static_cast<ULONGLONG>(from.st_size);
}

}  // namespace

CFile::CFile(const wchar_t* path, UINT flags) {
  CFileException failure;
  if (!CFile::Open(path, flags, &failure)) throw failure;
}

CFile::~CFile() {
  if (m_bCloseOnDelete && m_hFile != hFileNull) close(m_hFile);
}

BOOL CFile::Open(const wchar_t* path, UINT flags, CFileException* error) {
  // An owned file is closed first; a descriptor that came through the constructor is just let go
  // and stays open.
  if (m_bCloseOnDelete && m_hFile != hFileNull) close(m_hFile);
  m_strFileName = path;
  m_hFile = open(ToMachinePath(path).c_str(), MachineFlags(flags), 0666);
  struct stat status;  // a pipe or a device could block its reader for ever
  if (m_hFile != hFileNull && fstat(m_hFile, &status) == 0 && !S_ISREG(status.st_mode)) {
    close(m_hFile);
    m_hFile = hFileNull;
    // Set after close, which could overwrite errno.
    errno = EACCES;
  }
  m_bCloseOnDelete = m_hFile != hFileNull;
  if (m_bCloseOnDelete) return TRUE;
  // Built even if the caller wants no details, because Failure also sets the last error.
  const CFileException failure = Failure(errno, path);
  if (error) *error = failure;
  return FALSE;
}

UINT CFile::Read(void* bytes, UINT count) {
  UINT done = 0;
  // One read may deliver less than asked, so it goes on until `count` is reached or a 0 marks the
  // end.
  while (done < count) {
    const ssize_t got = read(m_hFile, static_cast<char*>(bytes) + done, count - done);
    if (got < 0) throw Failure(errno, m_strFileName);
    if (got == 0) break;
    done += static_cast<UINT>(got);
  }
  return done;
}

void CFile::Write(const void* bytes, UINT count) {
  if (!WriteBytes(m_hFile, bytes, count)) throw Failure(errno, m_strFileName);
}

ULONGLONG CFile::Seek(LONGLONG offset, UINT from) {
  // The values 0 to 2 of SeekPosition index this table; `from` must be one of them.
  constexpr int start[] = {SEEK_SET, SEEK_CUR, SEEK_END};
  const off_t position = lseek(m_hFile, offset, start[from]);
  if (position < 0) throw Failure(errno, m_strFileName);
  return static_cast<ULONGLONG>(position);
}

ULONGLONG CFile::GetLength() const {
  struct stat status;
  if (fstat(m_hFile, &status) != 0) throw Failure(errno, m_strFileName);
  return static_cast<ULONGLONG>(status.st_size);
}

void CFile::SetLength(ULONGLONG length) {
  if (ftruncate(m_hFile, static_cast<off_t>(length)) != 0) throw Failure(errno, m_strFileName);
}

void CFile::Flush() {
  if (fsync(m_hFile) != 0) throw Failure(errno, m_strFileName);
}

void CFile::Close() {
  // The fields are cleared before the close, so that even after a failure the destructor does not
  // close the same number again, which may by then belong to another file. The path is kept for
  // the exception.
  const int file = std::exchange(m_hFile, hFileNull);
  const CString path = std::exchange(m_strFileName, {});
  m_bCloseOnDelete = false;
  if (file != hFileNull && close(file) != 0) throw Failure(errno, path);
}

CString CFile::GetFileName() const {
  return NameOf(m_strFileName);
}

BOOL CFile::GetStatus(CFileStatus& status) const {
  status = {};
  status.m_szFullName = m_strFileName;
  // Without an open file only the name is filled in, and that counts as success.
  if (m_hFile == hFileNull) return TRUE;
  struct stat machine;
  if (fstat(m_hFile, &machine) != 0) return SetErrorUnless(false);
  FillTimes(status, machine);
  // Looked up by path, so it stays 0 for a file known only by its descriptor. LOBYTE drops the
  // mark of a link, 0x400, which does not fit into the field.
  const DWORD attributes = m_strFileName.IsEmpty() ? 0 : GetFileAttributes(m_strFileName);
  status.m_attribute = attributes == INVALID_FILE_ATTRIBUTES ? 0 : LOBYTE(attributes);
  return TRUE;
}

BOOL CFile::GetStatus(const wchar_t* path, CFileStatus& status) {
  status = {};
  struct stat machine;
  if (stat(ToMachinePath(path).c_str(), &machine) != 0) return SetErrorUnless(false);
  FillTimes(status, machine);
  status.m_attribute = LOBYTE(GetFileAttributes(path));
  status.m_szFullName = path;
  return TRUE;
}

void CFile::SetStatus(const wchar_t* path, const CFileStatus& status) {
  if (!SetFileAttributes(path, status.m_attribute)) throw Failure(errno, path);
}
