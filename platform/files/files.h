// Files and folders by path. FALSE when it fails; GetLastError tells why.
#pragma once

#include <vector>

#include "platform/base/clock.h"
#include "platform/files/path.h"

constexpr DWORD FILE_ATTRIBUTE_READONLY = 0x01;  // the owner may not write
constexpr DWORD FILE_ATTRIBUTE_DIRECTORY = 0x10;
constexpr DWORD FILE_ATTRIBUTE_ARCHIVE = 0x20;         // every file
constexpr DWORD FILE_ATTRIBUTE_REPARSE_POINT = 0x400;  // a symbolic link
constexpr DWORD INVALID_FILE_ATTRIBUTES = 0xFFFFFFFF;

struct FileInfo {
  CString name;
  DWORD attributes = 0;
  ULONGLONG size = 0;
  CTime written;

  bool IsFolder() const { return attributes & FILE_ATTRIBUTE_DIRECTORY; }
  bool IsLink() const { return attributes & FILE_ATTRIBUTE_REPARSE_POINT; }  // the rest tells what it leads to
};

BOOL GetFileInfo(const wchar_t* path, FileInfo& info);
// What lies in a folder, by name without regard to case, dot files too.
std::vector<FileInfo> ListFolder(const wchar_t* folder);

BOOL PathFileExists(const wchar_t* path);
DWORD GetFileAttributes(const wchar_t* path);
BOOL SetFileAttributes(const wchar_t* path, DWORD attributes);  // read-only or not; the rest is fixed

BOOL CopyFile(const wchar_t* from, const wchar_t* to, BOOL failIfExists);  // the copy is writable
BOOL CreateHardLink(const wchar_t* name, const wchar_t* file);  // one file with two names; not every disk can do it
BOOL MoveFile(const wchar_t* from, const wchar_t* to);          // of a file or folder; replaces nothing
BOOL DeleteFile(const wchar_t* path);                           // of a link the link; refuses a read-only file
BOOL CreateDirectory(const wchar_t* path, void* security = nullptr);
BOOL RemoveDirectory(const wchar_t* path);  // an empty one, or a link to a folder
// The whole path of `name` in `folder`, or empty when nothing of that name is there.
CString SearchPath(const wchar_t* folder, const wchar_t* name);
// What this user may still use. For a folder that does not exist: in the nearest one above it.
BOOL GetDiskFreeSpaceEx(const wchar_t* folder, ULONGLONG* freeBytes);

// The whole content; false and empty when it cannot be read.
bool ReadWholeFile(const wchar_t* path, std::string& bytes);
// The first bytes, fewer when the file is shorter; empty when it cannot be read.
std::string ReadFileHead(const wchar_t* path, size_t length);
