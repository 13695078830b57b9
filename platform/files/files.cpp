/*
 * Offers file operations in the Windows manner on top of POSIX calls. Paths go through
 * ToMachinePath before the system sees them, and failures are recorded for GetLastError with
 * SetErrorUnless or Refuse. GetFileInfo, GetFileAttributes and ListFolder share ReadInfo, so they
 * agree on links, sizes and attributes. Content is read only from what OpenRegularFile opens, and
 * a copy is written to a FileReplacement, which has to be committed.
 */
#include "platform/files/files.h"

#include <dirent.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <sys/statvfs.h>

#include <algorithm>
#include <cerrno>
#include <filesystem>
#include <memory>

#include "platform/files/replace.h"
#include "platform/files/system.h"

namespace {

constexpr mode_t kAnyWrite = S_IWUSR | S_IWGRP | S_IWOTH;

// Describes the target of a link, but falls back to the link itself if the target is gone, so that
// a broken link is still listed.
bool ReadStatus(const std::string& path, struct stat& status, bool& isLink) {
  if (lstat(path.c_str(), &status) != 0) return false;
  isLink = S_ISLNK(status.st_mode);
  struct stat target;
  if (isLink && stat(path.c_str(), &target) == 0) status = target;
  return true;
}

// Only the owner's write bit counts: a file of mode 0444 gets 0x21, one of mode 0644 gets 0x20.
DWORD Attributes(const struct stat& status, bool isLink) {
  return (S_ISDIR(status.st_mode) ? FILE_ATTRIBUTE_DIRECTORY : FILE_ATTRIBUTE_ARCHIVE) |
         (status.st_mode & S_IWUSR ? 0 : FILE_ATTRIBUTE_READONLY) | (isLink ? FILE_ATTRIBUTE_REPARSE_POINT : 0);
}

bool ReadInfo(const std::string& path, FileInfo& info) {
  struct stat status;
  bool isLink = false;
  if (!ReadStatus(path, status, isLink)) return false;
  // Without a slash, rfind gives npos, and npos + 1 is 0: the whole path is the name. It becomes
  // empty if it has no inner form, and ListFolder then leaves the entry out.
  info.name = ToInnerPath(path.substr(path.rfind('/') + 1));
  info.attributes = Attributes(status, isLink);
  info.size = S_ISDIR(status.st_mode) ? 0 : static_cast<ULONGLONG>(status.st_size);
  info.written = CTime(status.st_mtime);
  return true;
}

BOOL Refuse(DWORD error) {
  SetLastError(error);
  return FALSE;
}

}  // namespace

BOOL GetFileInfo(const wchar_t* path, FileInfo& info) {
  return SetErrorUnless(ReadInfo(ToMachinePath(path), info));
}

std::vector<FileInfo> ListFolder(const wchar_t* folder) {
  const std::string path = ToMachinePath(folder);
  // Null if the folder cannot be opened; the loop then ends at once, the list stays empty, and
  // closedir is not called.
  const std::unique_ptr<DIR, int (*)(DIR*)> entries(opendir(path.c_str()), closedir);
  std::vector<FileInfo> files;
  while (const dirent* entry = entries ? readdir(entries.get()) : nullptr) {
    const std::string_view name = entry->d_name;
    FileInfo info;
    if (name == "." || name == ".." || !ReadInfo(path + '/' + entry->d_name, info)) continue;
    if (!info.name.IsEmpty()) files.push_back(std::move(info));
  }
  // Names that differ only in case are put in order by exact comparison, so the result does not
  // depend on the order of readdir.
  std::sort(files.begin(), files.end(), [](const FileInfo& a, const FileInfo& b) {
    const int order = a.name.CompareNoCase(b.name);
    return order != 0 ? order < 0 : a.name.Compare(b.name) < 0;
  });
  return files;
}

BOOL PathFileExists(const wchar_t* path) {
  // access follows links, so a link without a target counts as missing here, while GetFileInfo
  // still finds it.
  return SetErrorUnless(access(ToMachinePath(path).c_str(), F_OK) == 0);
}

DWORD GetFileAttributes(const wchar_t* path) {
  FileInfo info;
  return GetFileInfo(path, info) ? info.attributes : INVALID_FILE_ATTRIBUTES;
}

BOOL SetFileAttributes(const wchar_t* path, DWORD attributes) {
  const std::string file = ToMachinePath(path);
  struct stat status;
  if (stat(file.c_str(), &status) != 0) return SetErrorUnless(false);
  const bool readOnly = attributes & FILE_ATTRIBUTE_READONLY;
  // Protecting takes the right to write from everyone, unprotecting returns it to the owner alone:
  // 0666 becomes 0444 and then 0644.
  const mode_t mode = readOnly ? status.st_mode & ~kAnyWrite : status.st_mode | S_IWUSR;
  // An unchanged mode needs no chmod, which would fail on a file of another owner. The mask
  // removes the file type from the mode.
  return SetErrorUnless(mode == status.st_mode || chmod(file.c_str(), mode & 07777) == 0);
}

BOOL CopyFile(const wchar_t* from, const wchar_t* to, BOOL failIfExists) {
  const OpenedFile source(OpenRegularFile(ToMachinePath(from)));
  if (source < 0) return SetErrorUnless(false);
  if (failIfExists && PathFileExists(to)) return Refuse(ERROR_FILE_EXISTS);

  FileReplacement target(to);
  std::vector<char> buffer(1 << 18);
  for (;;) {
    const ssize_t count = read(source, buffer.data(), buffer.size());
    // The target is replaced only here, when the source has been read to its end; the failing
    // paths return without a Commit.
    if (count == 0) return target.Commit(false);
    if (count < 0) return SetErrorUnless(false);
    if (!target.Write(buffer.data(), static_cast<size_t>(count))) return FALSE;
  }
}

BOOL CreateHardLink(const wchar_t* name, const wchar_t* file) {
  return SetErrorUnless(link(ToMachinePath(file).c_str(), ToMachinePath(name).c_str()) == 0);
}

BOOL MoveFile(const wchar_t* from, const wchar_t* to) {
  // rename by itself would replace an existing file.
  if (PathFileExists(to)) return Refuse(ERROR_FILE_EXISTS);
  return SetErrorUnless(rename(ToMachinePath(from).c_str(), ToMachinePath(to).c_str()) == 0);
}

BOOL DeleteFile(const wchar_t* path) {
  const std::string file = ToMachinePath(path);
  struct stat status;
  if (lstat(file.c_str(), &status) != 0) return SetErrorUnless(false);
  // unlink asks for rights to the folder, not to the file, so the mark has to be checked here. The
  // mode of a link says nothing about protection.
  const bool readOnly = !S_ISLNK(status.st_mode) && !(status.st_mode & S_IWUSR);
  if (readOnly || S_ISDIR(status.st_mode)) return Refuse(ERROR_ACCESS_DENIED);
  return SetErrorUnless(unlink(file.c_str()) == 0);
}

BOOL CreateDirectory(const wchar_t* path, void*) {
  const std::string folder = ToMachinePath(path);
  if (!SetErrorUnless(mkdir(folder.c_str(), 0777) == 0)) return FALSE;
  const OpenedFile created(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_NOFOLLOW | O_CLOEXEC));
  // Reached from the new folder itself, not through the text of its path.
  const OpenedFile parent(openat(created, "..", O_PATH | O_CLOEXEC));
  GiveToOwnerOf(parent, created);
  return TRUE;
}

BOOL RemoveDirectory(const wchar_t* path) {
  const std::string folder = ToMachinePath(path);
  struct stat status;
  // rmdir refuses a link even if it leads to a folder; unlink removes it and leaves the target
  // alone.
  const bool isLink = lstat(folder.c_str(), &status) == 0 && S_ISLNK(status.st_mode);
  return SetErrorUnless((isLink ? unlink(folder.c_str()) : rmdir(folder.c_str())) == 0);
}

CString SearchPath(const wchar_t* folder, const wchar_t* name) {
  const CString path = CString(folder) + L"\\" + name;
  // An empty name would find the folder itself. Converting there and back gives the spelling on
  // the disk: "A" finds "a".
  return *name && PathFileExists(path) ? ToInnerPath(ToMachinePath(path)) : CString();
}

BOOL GetDiskFreeSpaceEx(const wchar_t* folder, ULONGLONG* freeBytes) {
  std::filesystem::path path = ToMachinePath(folder);
  struct statvfs disk;
  // Climbs while the folder is missing: for /a/gone/deeper it tries /a/gone and then /a. Any other
  // error, or a path with no parent left, ends the search.
  while (statvfs(path.c_str(), &disk) != 0) {
    if (errno != ENOENT || !path.has_relative_path()) return SetErrorUnless(false);
    path = path.parent_path();
  }
  *freeBytes = IsFullDiskSimulated() ? 0 : static_cast<ULONGLONG>(disk.f_bavail) * disk.f_frsize;
  return TRUE;
}

bool ReadWholeFile(const wchar_t* path, std::string& bytes) {
  bytes.clear();
  const OpenedFile file(OpenRegularFile(ToMachinePath(path)));
  if (file < 0) return SetErrorUnless(false);
  struct stat status = {};
  fstat(file, &status);
  bytes.resize(static_cast<size_t>(status.st_size) + 1);  // one more, so that the first read reaches the end
  size_t length = 0;
  ssize_t count = 0;
  // The file may be longer than its status said: with a size of 0 the buffer has 1 byte and grows
  // to 2, 4 and so on. It must never be full at a read, because a read of 0 bytes returns 0 and
  // would look like the end.
  while ((count = read(file, bytes.data() + length, bytes.size() - length)) > 0) {
    length += static_cast<size_t>(count);
    if (length == bytes.size()) bytes.resize(length * 2);
  }
  const bool complete = SetErrorUnless(count == 0);
  bytes.resize(complete ? length : 0);
  return complete;
}

std::string ReadFileHead(const wchar_t* path, size_t length) {
  std::string bytes(length, '\0');
  const OpenedFile file(OpenRegularFile(ToMachinePath(path)));
  // The -1 stands for a file that did not open as well as for a failed read, so one check serves
  // both.
  const ssize_t count = file < 0 ? -1 : read(file, bytes.data(), length);
  bytes.resize(SetErrorUnless(count >= 0) ? static_cast<size_t>(count) : 0);
  return bytes;
}
